/** Exchanges tell their customers apart by it. */
export const checkIsPaymentId = (text: string): boolean => /^[\da-f]{64}$/i.test(text)
