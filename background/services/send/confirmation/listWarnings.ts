import type { BackgroundApi } from '@background/api/BackgroundApi'
import { calculateNativeAmountInActions, hasEarnOrder } from '@chains/display'
import { EHostSecurityLevel } from '@shared/enums/hostSecurityLevel'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { toDecimal } from '@shared/numbers/toDecimal'
import { writeTokenAmount } from '@shared/tokens/writeTokenAmount'
import type { DappSourceInfo } from '@shared/types/dappSourceInfo'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { StakingInfo } from '@shared/types/stakingInfo'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { warnOfEarnCall } from './warnOfEarnCall'

type Asked = {
  backgroundApi: BackgroundApi
  accountId: string
  networkId: string
  accountAddress: string
  unsignedTx: UnsignedTx
}

const write = (id: ETranslations, values?: Record<string, string>): string =>
  appLocale.intl.formatMessage({ id }, values)

/**
 * Warns where a transaction differs from the earn order that it is for. Coins beyond the order count: a mere withdrawal
 * could pay somebody.
 */
function compareWithOrder(decodedTx: DecodedTx, { send }: StakingInfo): string[] {
  if (!hasEarnOrder([decodedTx])) return [write(ETranslations.earn_not_ordered)]
  const { actions } = decodedTx
  const [symbol = ''] = actions
    .flatMap(({ assetTransfer }) => assetTransfer?.sends ?? [])
    .flatMap((payment) => (payment.isNative ? payment.symbol : []))
  const { nativeAmount } = calculateNativeAmountInActions(actions)
  const ordered = send && (send.token.isNative || !send.token.address) ? send.amount : '0'
  if (!toDecimal(nativeAmount).gt(toDecimal(ordered))) return []
  const [built, reviewed] = [nativeAmount, ordered].map((amount) => writeTokenAmount({ amount, symbol }))
  return [write(ETranslations.swap_built_differs, { what: write(ETranslations.global_pay), built, reviewed })]
}

/** Warns of a nonce that the site has chosen. */
async function judgeNonce({
  backgroundApi: { serviceSend, simpleDb },
  accountId,
  networkId,
  accountAddress,
  unsignedTx: { nonce, hasNextNonce },
}: Asked): Promise<string[]> {
  if (nonce === undefined || hasNextNonce) return []
  const waitingNonces = await simpleDb.localHistory.getPendingNonceList({ networkId, accountAddress })
  const nextNonce = await serviceSend.getNextNonce({ accountId, networkId, accountAddress }).catch(() => NaN)
  return [
    // The transaction takes the place of one that the user has on its way.
    ...(waitingNonces.includes(nonce) ? [write(ETranslations.dapp_tx_replaces)] : []),
    // The transaction waits for others. A user who takes it for failed and pays once more would pay twice: it goes out
    // with the next payments.
    ...(nonce > nextNonce ? [write(ETranslations.dapp_tx_waits)] : []),
  ]
}

/** A site that asks through WalletConnect may only call itself so. */
async function checkIsVerified(
  { serviceDiscovery }: BackgroundApi,
  { origin: url, peerCheck = 'confirmed' }: DappSourceInfo,
): Promise<boolean> {
  if (peerCheck !== 'confirmed') return false
  const { level } = await serviceDiscovery.checkUrlSecurity({ url, from: 'app' })
  return level === EHostSecurityLevel.Security
}

/** Many sites ask for another huge amount in place of the largest. Some tokens take 96 bits at most: 7.9e10 of them. */
const isUnlimited = ({ isInfiniteAmount, amount }: { isInfiniteAmount: boolean; amount: string }): boolean =>
  isInfiniteAmount || Number(amount) >= 7e10

/**
 * Thieves ask for an approval more often than for a payment: nothing leaves the account until later. Sites that are known
 * to be safe need one for nearly all they do, but none without a limit.
 */
async function checkGivesLeave({
  backgroundApi,
  decodedTx: { actions },
  sourceInfo,
}: {
  backgroundApi: BackgroundApi
  decodedTx: DecodedTx
  sourceInfo?: DappSourceInfo
}): Promise<boolean> {
  const approvals = actions.flatMap(({ tokenApprove }) => tokenApprove ?? [])
  const given = approvals.filter(({ amount }) => Number(amount) !== 0)
  if (given.length === 0) return false
  if (!sourceInfo || given.some(isUnlimited)) return true
  return !(await checkIsVerified(backgroundApi, sourceInfo))
}

/** What the app itself finds wrong with a transaction, or dangerous. */
export async function listWarnings({
  decodedTx,
  sourceInfo,
  ...asked
}: Asked & { decodedTx: DecodedTx; sourceInfo?: DappSourceInfo }): Promise<string[]> {
  const { stakingInfo, transfersInfo = [] } = asked.unsignedTx
  // Hex data that the user was told to send along can be an approval, too.
  const isOfOthers = sourceInfo !== undefined || transfersInfo.length > 0
  const givesLeave = isOfOthers && (await checkGivesLeave({ ...asked, decodedTx, sourceInfo }))
  return [
    ...(stakingInfo ? compareWithOrder(decodedTx, stakingInfo) : []),
    ...(await warnOfEarnCall(asked)),
    ...(sourceInfo ? await judgeNonce(asked) : []),
    ...(givesLeave ? [write(ETranslations.dapp_tx_gives_leave)] : []),
  ]
}
