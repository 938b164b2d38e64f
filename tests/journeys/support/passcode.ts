/** Of every wallet made here. */
export const passcode = '123456'
