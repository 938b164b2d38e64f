/*
 * Turns the server's list of actions into buttons, each with a press handler for its type.
 * Deposits and withdrawals pass through withNotice, which may show a risk notice before a modal
 * opens; the stake and withdraw forms call refresh on success. Activation confirms a notice,
 * registers the address and reloads, while receiving and trading lead to their own flows.
 * SubscriptionSection and ProductFooter can both draw the result.
 */
import { useRef } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Toast } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { EStakingActionType } from '@shared/enums/earn'
import { KelvraLocalError } from '@shared/errors'
import { wait } from '@shared/helpers/timingHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalReceiveRoutes, EModalRoutes, EModalStakingRoutes } from '@shared/routes'
import type { EarnProductQuery } from '@shared/types/earn'
import type { EarnPageAction } from '@shared/types/earnDetails'
import { useHandleSwap } from '../hooks/useHandleSwap'
import { showNoticeDialog } from './showNoticeDialog'
import type { SubscriptionAction } from './SubscriptionSection'
import type { useEarnProduct } from './useEarnProduct'

type ProductActionsParams = {
  query: EarnProductQuery & { indexedAccountId?: string }
  product: ReturnType<typeof useEarnProduct>
}

const { Activate, Deposit, Receive, Trade, Withdraw, WithdrawOrder } = EStakingActionType

/** The buttons of a product's page, in the server's order. */
export function useProductActions({ query, product }: ProductActionsParams): SubscriptionAction[] {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const { handleSwap } = useHandleSwap()
  // A ref and not state, because a second press within the same render has to see the new value at
  // once.
  const isOpening = useRef(false)
  const { networkId, symbol, provider, vault, indexedAccountId } = query
  const { details, earnAccount, canAct, refresh } = product
  // Stands after the hooks, which must run in the same order on every render, whether details are
  // loaded or not.
  if (!details) return []

  // Does nothing without an earnAccount, whose accountId the form needs.
  const openForm = (screen: EModalStakingRoutes.Stake | EModalStakingRoutes.Withdraw) =>
    earnAccount &&
    navigation.pushModal(EModalRoutes.StakingModal, {
      screen,
      params: {
        accountId: earnAccount.accountId,
        indexedAccountId,
        networkId,
        symbol,
        provider,
        vault: details.protocol.vault ?? vault,
        onSuccess: () => void refresh(),
      },
    })

  /** What can go wrong is read before an address does it for the first time. */
  const withNotice = async (operation: 'deposit' | 'withdraw', run: () => unknown) => {
    // A second press comes before the first has opened anything.
    if (isOpening.current) return
    // Set before the first await, so a quick second press is turned away. Deposit and both kinds
    // of withdrawal share this one flag.
    isOpening.current = true
    try {
      // A notice appears only if the server sent one for this operation, the address is known and
      // isFirstOperation says yes. If either of the first two is missing, the database isn't asked
      // and run follows directly.
      const notice = details.riskNoticeDialog?.[operation]
      const address = earnAccount?.accountAddress
      const isNeeded =
        notice &&
        address &&
        (await backgroundApiProxy.simpleDb.earnExtra.isFirstOperation(
          networkId,
          provider,
          address,
          operation,
        ))
      const confirmText = formatMessage({ id: ETranslations.global_continue })
      if (isNeeded) showNoticeDialog({ notice, confirmText, onConfirm: run })
      else run()
    } finally {
      // Released even when the lookup fails, or the buttons would stay dead. The dialog is opened
      // but not awaited, so the flag is already down while the notice is being read.
      isOpening.current = false
    }
  }

  const receive = async () => {
    if (!earnAccount) return
    const { walletId, account } = earnAccount
    // A wallet that is not backed up never gets as far as the receive modal.
    if (await backgroundApiProxy.serviceAccount.checkIsWalletNotBackedUp({ walletId })) return
    navigation.pushModal(EModalRoutes.ReceiveModal, {
      screen: EModalReceiveRoutes.ReceiveToken,
      params: { walletId, networkId, account, token: details.token.info },
    })
  }
  const activate = async (checkboxStates: boolean[]) => {
    // every() is true for an empty list, so a notice without boxes passes. The throw rejects the
    // promise given to the dialog, which keeps it open.
    if (!checkboxStates.every(Boolean)) {
      throw new KelvraLocalError('All checkboxes must be checked to proceed')
    }
    const answer = await backgroundApiProxy.serviceStaking.verifyRegisterSignMessage({
      networkId,
      provider,
      symbol,
      accountAddress: earnAccount?.accountAddress ?? '',
      signature: '',
      message: '',
    })
    if (answer?.toast) Toast.success({ title: answer.toast.text.text })
    await wait(300)
    // Awaited, so that confirming isn't finished before the reload is.
    await refresh()
  }

  // Record over the whole enum makes the compiler ask for a handler whenever a type is added.
  const presses: Record<EStakingActionType, (action: EarnPageAction) => unknown> = {
    [Deposit]: () => withNotice('deposit', () => openForm(EModalStakingRoutes.Stake)),
    [Withdraw]: () => withNotice('withdraw', () => openForm(EModalStakingRoutes.Withdraw)),
    // Counts as a 'withdraw' too, so it shares the notice and the first-time check with Withdraw,
    // but opens the list of options instead of the form.
    [WithdrawOrder]: () =>
      withNotice('withdraw', () =>
        navigation.pushModal(EModalRoutes.StakingModal, {
          screen: EModalStakingRoutes.WithdrawOptions,
          params: {
            accountId: earnAccount?.accountId ?? '',
            indexedAccountId,
            networkId,
            symbol,
            provider,
            vault: details.protocol.vault ?? vault,
          },
        }),
      ),
    // This dialog appears on every press, not just the first. Where the action has no data, its
    // own text becomes the title over an empty list.
    [Activate]: ({ text, data }) =>
      showNoticeDialog({
        notice: data ?? { title: text, items: [] },
        confirmText: text.text,
        onConfirm: activate,
      }),
    [Receive]: receive,
    [Trade]: () => handleSwap({ token: details.token.info, networkId }),
  }

  // Unknown types are dropped before numbering, so each remaining one has a handler in presses. If
  // the first of three is unknown, the second gets index 0 and becomes the primary button.
  return (details.actions ?? [])
    .filter(({ type }) => Object.values(EStakingActionType).includes(type))
    .map((action, at) => ({
      text: action.text.text,
      buttonProps: {
        disabled: !canAct || action.disabled,
        variant: at === 0 || action.type === Activate ? 'primary' : 'secondary',
        onPress: () => presses[action.type](action),
      },
    }))
}
