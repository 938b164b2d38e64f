/** "0X…" is signed as "0x…" is, but no reader would find the function that it calls. */
export const lowerHexPrefix = (text: string): string => text.replace(/^0X/, '0x')
