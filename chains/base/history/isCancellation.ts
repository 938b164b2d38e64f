import type { OnChainHistoryTx } from '@shared/types/onChainHistory'

const isSame = (one: string, other: string) => one.toLowerCase() === other.toLowerCase()

/**
 * Who pays nothing to oneself only wants the number of a payment that waits. The chain doesn't tell so, and only the
 * phone that cancelled it has noted it.
 */
export const isCancellation = ({
  from,
  to,
  functionCode = '0x',
  tokenApprove,
  sends,
  receives,
}: OnChainHistoryTx): boolean =>
  isSame(from, to) &&
  functionCode === '0x' &&
  !tokenApprove &&
  [...sends, ...receives].every(({ token, amount }) => token === '' && Number(amount) === 0)
