/** Tells coins apart. Kept payments have it: never to change. */
export const describeCoin = ({ txid, vout }: { txid: string; vout: number }): string => `${txid}:${vout}`
