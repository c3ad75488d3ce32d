/** Option ids of the sleep quality question in check-ins, from 0 to 10 points. */
export const SLEEP_QUALITY_OPTION_IDS = [
  'e03d6ab4-fdec-4dc2-a458-d16fe28e6789',
  '7b0c8e7e-d781-4ef2-8221-0790d2517b08',
  '4afccfd4-d990-4f61-bf61-3aefdc7827c3',
  'a835b353-34a7-4069-bee0-5e634b448da6',
  'a9d189ee-3d5c-4c8f-9184-17bf21a57c95',
  '98455d3b-dd3b-4e17-bb8c-1b47c89b7bbb',
  '9346de21-c997-43e0-9a0b-3705d84785b6',
  '4298935a-ef69-405f-82c5-a15c6119209b',
  'dd53846a-55cf-4e2a-8fa6-2728952dcb17',
  'c07e39b4-4057-463a-a6d5-7deab5d1f194',
  '4d0b9a24-ce3f-4063-ad2e-b9e443fae40c',
] as const;
