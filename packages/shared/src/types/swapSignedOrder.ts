/** The contract that judges a signed order; part of what is signed. */
export type SwapOrderDomain = { name: string; version: string; chainId: number; verifyingContract: string }

/** What an exchange's contract takes as an order. Amounts are whole numbers of the smallest unit. */
export type SwapOrderMessage = {
  sellToken: string
  buyToken: string
  receiver: string
  sellAmount: string
  buyAmount: string
  /** In seconds since 1970. */
  validTo: number
  appData: string
  feeAmount: string
  kind: 'sell' | 'buy'
  partiallyFillable: boolean
  sellTokenBalance: string
  buyTokenBalance: string
}

/** An order that a signature completes; no transaction of the owner's does. */
export type SwapOrderToSign = { domain: SwapOrderDomain; message: SwapOrderMessage }
