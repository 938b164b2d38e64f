/** The membership server's refusal of what belongs to another master password than the one that is set. */
export const VUDAD_MASTER_PASSWORD_CHANGED_CODE = 409
