import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { askToRepeat } from '@kit/utils/askToRepeat'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { formatDate } from '@shared/helpers/formatDate'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { getMovedContract } from '@shared/nfts/nftIds'
import { nameToken } from '@shared/tokens/nameToken'
import { writeTokenAmount } from '@shared/tokens/writeTokenAmount'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { TransferPayload } from '@shared/types/transferPayload'
import type { UnsignedTx } from '@shared/types/unsignedTx'

const listAmounts = ({ decodedTx: { actions, networkId } }: Pick<AccountHistoryTx, 'decodedTx'>): string =>
  actions
    .flatMap(({ assetTransfer }) => assetTransfer?.sends ?? [])
    .map(({ amount, symbol, isNative, ...asset }) =>
      writeTokenAmount({
        amount,
        symbol: nameToken({ networkId, address: getMovedContract(asset), symbol, isNative }),
      }),
    )
    .join(', ')

const descriptions: Partial<Record<EDecodedTxStatus, ETranslations>> = {
  [EDecodedTxStatus.Pending]: ETranslations.send_same_waiting,
  [EDecodedTxStatus.Dropped]: ETranslations.send_same_ended,
}

/** The same bill may have been paid from another address type of the account. */
async function findEarlierTx({
  accountId,
  networkId,
  ...payment
}: Parameters<typeof backgroundApiProxy.serviceJournal.findSameTransfer>[0]) {
  const { serviceAccount, serviceJournal } = backgroundApiProxy
  const { indexedAccountId } = (await serviceAccount.getDBAccountSafe({ accountId })) ?? {}
  const { networkAccounts } = indexedAccountId
    ? await serviceAccount.getNetworkAccountsInSameIndexedAccountIdWithDeriveTypes({
        networkId,
        indexedAccountId,
        excludeEmptyAccount: true,
      })
    : { networkAccounts: [] }
  const accountIds = new Set([accountId, ...networkAccounts.flatMap(({ account }) => account?.id ?? [])])
  for (const payerId of accountIds) {
    const earlierTx = await serviceJournal.findSameTransfer({ ...payment, accountId: payerId, networkId })
    if (earlierTx) return { ...earlierTx, payerId }
  }
  return undefined
}

/** Asks whoever pays the same again while the first may still arrive, or has just done so. Saying yes pays twice. */
export async function confirmSameTransfer({
  unsignedTxs,
  transferPayload,
  repeatedIds,
  isWanted,
  ...account
}: {
  accountId: string
  networkId: string
  /** As they will be signed. */
  unsignedTxs: UnsignedTx[]
  transferPayload?: TransferPayload
  /** The payments that the user has agreed to repeat: each is asked about once. */
  repeatedIds: Set<string>
  /** Whether whoever confirmed them still has them before them. */
  isWanted?: () => boolean
}): Promise<boolean> {
  const { serviceJournal, serviceSend } = backgroundApiProxy
  const decodedTxs = await Promise.all(
    unsignedTxs.map((unsignedTx) => serviceSend.buildDecodedTx({ ...account, unsignedTx, transferPayload })),
  )
  const uuids = unsignedTxs.flatMap(({ uuid }) => uuid ?? [])
  const earlierTx = await findEarlierTx({ ...account, decodedTxs, uuids })
  if (!earlierTx || repeatedIds.has(earlierTx.id)) return true

  const { intl } = appLocale
  const { id: historyId, payerId, isBeingCancelled, isLate, decodedTx } = earlierTx
  const { createdAt = 0, updatedAt: paidAt = createdAt } = decodedTx
  const amount = listAmounts(earlierTx)
  const doneDescription = isLate && paidAt ? ETranslations.send_same_late : ETranslations.send_same_done
  const paymentDescription = isBeingCancelled
    ? ETranslations.send_same_cancelling
    : (descriptions[decodedTx.status] ?? doneDescription)
  const description = amount ? paymentDescription : ETranslations.send_same_call
  // A swap may have gone to another provider, or to another deposit address.
  const isSwap = decodedTx.actions.some(({ assetTransfer }) => assetTransfer?.isInternalSwap)
  const swapDescription =
    decodedTx.status === EDecodedTxStatus.Dropped
      ? ETranslations.send_same_swap_ended
      : ETranslations.send_same_swap
  const date = formatDate(paidAt, { hideTimeForever: true })
  const isAgreed = await askToRepeat(
    intl.formatMessage({ id: isSwap ? swapDescription : description }, { amount, date }),
    isWanted,
  )
  if (!isAgreed) return false
  repeatedIds.add(historyId)
  // Without it, the same would be asked about again next time.
  await serviceJournal
    .acceptSameTransfer({ accountId: payerId, networkId: account.networkId, historyId })
    .catch(() => undefined)
  return true
}
