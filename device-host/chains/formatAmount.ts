import BigNumber from 'bignumber.js'

/** A plain decimal text without needless zeros: "1.5", "2". Tokens may have any number of decimals. */
export const formatAmount = ({ amount, decimals }: { amount: bigint; decimals: number }): string =>
  new BigNumber(amount).shiftedBy(-decimals).toFixed()
