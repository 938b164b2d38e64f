/*
 * Runs an action on an address only after up to three checks in a fixed order: the wallet's
 * backup, a device reset, and whether the account is shared on the network. The first that isn't
 * passed ends the call without an error, so the caller can't tell from the promise whether `next`
 * ran.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { ActiveAccountInfo } from '@kit/states/jotai/contexts/accountSelector'
import { askQuestion } from '@kit/utils/askQuestion'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { RefilledAccount } from '@shared/types/refilledRecords'

const ask = (title: ETranslations, description: ETranslations): Promise<boolean> => {
  const { intl } = appLocale
  return askQuestion({
    tone: 'warning',
    icon: 'ShieldCheckDoneOutline',
    title: intl.formatMessage({ id: title }),
    description: intl.formatMessage({ id: description }),
    onConfirmText: intl.formatMessage({ id: ETranslations.global_continue }),
  })
}

/** Nobody should get coins at an address whose phrase could be lost. The user is led to the backup instead. */
export async function whenBackedUp(
  { wallet, account, network }: Pick<ActiveAccountInfo, 'wallet' | 'network'> & { account?: RefilledAccount },
  next: () => unknown,
): Promise<void> {
  const { serviceAccount } = backgroundApiProxy
  if (await serviceAccount.checkIsWalletNotBackedUp({ walletId: wallet?.id ?? '' })) return
  // A device that was reset has another phrase since.
  const isReset = wallet?.deprecated
  if (isReset && !(await ask(ETranslations.global_warning, ETranslations.wallet_receive_device_reset))) return
  // Without an account or a network, or on all networks, there is no single network to check, so
  // no question is asked.
  const isShared =
    !account ||
    !network ||
    network.isAllNetworks ||
    accountHelpers.isSharedOnNetwork({ account, networkId: network.id })
  const title = ETranslations.feedback_external_wallet_does_not_approve_network
  if (!isShared && !(await ask(title, ETranslations.wallet_receive_not_shared))) return
  // Awaited, so that a failure in `next` rejects this promise too.
  await next()
}
