/** The membership server's refusal of a login that has ended, also from another device. */
export const VUDAD_LOGIN_ENDED_CODE = 401
