// Jest can't load the package's build.
export const Space = {home: 'HOME'};

export default {
  setUserHash: jest.fn(async () => true),
  loginUserWithUserAttributes: jest.fn(async () => true),
  updateUser: jest.fn(async () => true),
  logout: jest.fn(async () => true),
  presentSpace: jest.fn(async () => true),
};
