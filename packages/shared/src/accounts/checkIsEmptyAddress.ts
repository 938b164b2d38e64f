/** Nobody gets what goes there. */
export const checkIsEmptyAddress = (address: string): boolean => /^0x0+$/.test(address)
