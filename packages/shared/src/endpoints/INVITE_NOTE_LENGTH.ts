/** The longest note on an invite code, in characters. */
export const INVITE_NOTE_LENGTH = 100
