import { InvalidAddress, KelvraError } from '@shared/errors'
import { ETranslations } from '@shared/locale/ETranslations'
import { parseAmount } from '@shared/numbers/parseAmount'
import type { TransferInfo } from '@shared/types/transferInfo'
import { genAddressFromAddress, isSameAddress, seeIfBounceable } from '../addresses/tonAddress'
import type { ClientTon } from '../client/ClientTon'
import { encodeComment } from '../messages/comment'
import { encodeJettonPayload } from '../messages/encodeJettonPayload'
import type { TonMessage } from './TonEncodedTx'

/** In nanotons: pays the contracts that jettons pass through. What is left comes back. */
const JETTON_COSTS = '50000000'

/** With so much, the recipient's wallet hears of a comment. */
const LEAST_FORWARDED = '1'

/** What the wallet sends for one transfer: coins to the recipient, or word to the contract that holds its jettons. */
export async function buildMessage({
  transfer: { amount, tokenInfo, nftInfo, memo },
  to,
  owner,
  decimals,
  client,
}: {
  transfer: TransferInfo
  to: string
  owner: string
  /** Of the coin. */
  decimals: number
  client: Pick<ClientTon, 'findJetton' | 'getJettonWallet' | 'hasContract'>
}): Promise<TonMessage> {
  if (nftInfo) throw new KelvraError({ key: ETranslations.send_nft_unsupported })
  const comment = memo ? encodeComment(memo) : undefined
  if (!tokenInfo || tokenInfo.isNative) {
    const nanotons = parseAmount({ amount, decimals }).toString()
    // Without a contract that takes it, all that was sent to the form of contracts comes back.
    const isTaken = !seeIfBounceable(to) || (await client.hasContract(to))
    const address = isTaken ? to : genAddressFromAddress(to).nonBounceAddress
    return { address, amount: nanotons, ...(comment && { payload: comment }) }
  }
  const tokenAmount = parseAmount({ amount, decimals: tokenInfo.decimals }).toString()
  const address = await client.getJettonWallet({ master: tokenInfo.address, owner })
  // The jetton's own contracts give nothing back.
  if ([address, tokenInfo.address].some((contract) => isSameAddress(contract, to))) {
    throw new InvalidAddress({ key: ETranslations.send_refused_own_contract })
  }
  // A lying node could name the contract that holds the owner's other jettons.
  const held = await client.findJetton({ jettonWallet: address, owner })
  if (!held || !isSameAddress(held.master, tokenInfo.address)) {
    throw new KelvraError({ key: ETranslations.send_refused_other_token, info: { symbol: tokenInfo.symbol } })
  }
  const payload = encodeJettonPayload({
    tokenAmount,
    toAddress: to,
    responseAddress: owner,
    forwardAmount: comment && LEAST_FORWARDED,
    forwardPayload: comment,
  })
  return { address, amount: JETTON_COSTS, payload }
}
