import { formatUnits } from 'ethers'

/** A plain decimal text without needless zeros: "1.5", "2". */
export const formatAmount = ({ amount, decimals }: { amount: bigint; decimals: number }): string =>
  formatUnits(amount, decimals).replace(/\.0$/, '')
