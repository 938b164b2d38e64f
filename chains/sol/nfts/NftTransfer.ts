import type { Address } from '@solana/kit'

/** The payment of an NFT whose own program has to move it. */
export type NftTransfer = {
  mint: Address
  from: Address
  /** The sender's account for the token. */
  source: Address
  to: Address
  /** The recipient's account for the token. */
  destination: Address
  tokenProgram: Address
}
