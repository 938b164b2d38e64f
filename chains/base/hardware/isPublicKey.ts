/** As devices tell them, in hex. */
export const isPublicKey = (text: string): boolean => /^(0[23])?[\da-f]{64}$/i.test(text)
