import type { SwapHistoryItem } from '@shared/types/swapHistoryItem'

type TxInfo = Pick<SwapHistoryItem['txInfo'], 'txId' | 'orderId' | 'useOrderId'>

/** What tells a swap from others: its order or its transaction. */
export const getSwapHistoryKey = ({ useOrderId, orderId, txId }: TxInfo): string =>
  (useOrderId ? orderId : txId) ?? ''
