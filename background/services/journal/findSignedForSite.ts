import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { VaultBase } from '@chains/base/VaultBase'
import { getOnChainHistoryTxStatus } from '@chains/display/history/getOnChainHistoryTxStatus'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { readFields } from '@shared/helpers/readFields'
import { stableStringify } from '@shared/helpers/stableStringify'
import type { DecodedTx } from '@shared/types/decodedTx'
import { checkIsAlike } from './compareTransfers'
import { createNormalizer } from './createNormalizer'

/** Only the site knows whether it has sent it. */
export type SignedForSite = {
  accountId: string
  networkId: string
  uuid: string
  decodedTx: DecodedTx
  signedAt: number
}

/** Whether all stays with its owner, like a coin that is offered for sale until somebody pays for it. */
const paysNobody = ({ actions }: DecodedTx): boolean =>
  actions.every(({ assetTransfer }) => assetTransfer?.sends.every(({ from, to }) => from === to))

/**
 * Whether it spends what isn't the account's, like the ways out of a Bitcoin stake. Only one of these can be taken, and
 * the account gives nothing more for it.
 */
const spendsOthers = ({ encodedTx, owner }: DecodedTx): boolean => {
  const { inputs, inputsToSign } = readFields(encodedTx)
  return (
    Array.isArray(inputs) &&
    Array.isArray(inputsToSign) &&
    !inputs.some((one) => readFields(one).address === owner)
  )
}

/** Finds a payment that was signed for a site and may be paid beside the new one. */
export async function findSignedForSite({
  backgroundApi,
  vault,
  signed,
  decodedTxs,
}: {
  backgroundApi: BackgroundApi
  vault: VaultBase
  signed: SignedForSite[]
  /** With normalized recipients. */
  decodedTxs: DecodedTx[]
}): Promise<SignedForSite | undefined> {
  const { accountId, networkId } = vault
  const readExclusive = async (decodedTx: DecodedTx) =>
    (await vault.describeClaims({ decodedTx }).catch(() => undefined))?.exclusive ?? []
  /** The network takes only one of the two. */
  const checkExclude = async (one: DecodedTx, other: DecodedTx) => {
    const [claims, others] = [await readExclusive(one), await readExclusive(other)]
    const isSame = stableStringify(one.encodedTx) === stableStringify(other.encodedTx)
    return claims.length > 0 ? claims.some((claim) => others.includes(claim)) : isSame
  }
  const checkHasFailed = async ({ txid }: DecodedTx) => {
    const details =
      txid && (await backgroundApi.serviceHistory.fetchHistoryTxDetails({ accountId, networkId, txid }))
    return details && getOnChainHistoryTxStatus(details.data.status) === EDecodedTxStatus.Failed
  }
  const { normalizeTx } = createNormalizer(vault)
  for (const entry of signed) {
    if (paysNobody(entry.decodedTx) || spendsOthers(entry.decodedTx)) continue
    const earlier = await normalizeTx(entry.decodedTx)
    const alike = decodedTxs.filter((decodedTx) => checkIsAlike({ decodedTx }, { decodedTx: earlier }))
    const excluded = await Promise.all(alike.map((decodedTx) => checkExclude(entry.decodedTx, decodedTx)))
    if (excluded.includes(false) && !(await checkHasFailed(earlier))) return entry
  }
  return undefined
}
