/** The brand's mark in a box of 36 by 41: a V made of a stem and a leaf. */
export const logoPaths = {
  stem: 'M20.54 33.72q-7.3-9.3-11.7-25.4a4.5 4.5 0 0 0-8.68 2.36q4.87 17.87 13.3 28.6a4.5 4.5 0 0 0 7.08-5.56z',
  leaf: 'M21.8 30.5c-6-13-.5-26.5 14.2-30.5c1.6 14.5-3 26.5-14.2 30.5z',
};

/** The letters of the brand's word in a box of 126 by 17. */
export const wordShapes = [
  'M0 0h3.6l5.1 12.8l5.1-12.8h3.6l-7.1 17h-3.2z',
  'M32.15 0h12v3h-8.8v4h7.8v3h-7.8v4h8.8v3h-12z',
  'M59.2 0h4l4.2 5.9l4.2-5.9h4l-6.2 8.4l6.5 8.6h-4l-4.5-6.1l-4.5 6.1h-4l6.5-8.6z',
  'M90.65 0h3.2v17h-3.2z',
  'M115.7 0h3.2l7.1 17h-3.6l-1.3-3.3h-7.6l-1.3 3.3h-3.6zm-1 10.7h5.2l-2.6-6.5z',
];
