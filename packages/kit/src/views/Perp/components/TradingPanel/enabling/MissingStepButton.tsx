/*
 * Draws the one button for the step that is missing. A table gives the step's text, another its
 * action, and a step without an action leaves the button disabled. Finishing an action doesn't
 * change the step here: the parent has to pass a new one.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Button, useInPageDialog, type ButtonProps } from '@components/index'
import { AccountSelectorCreateAddressButton } from '@kit/components/AccountSelector'
import { useAskAgain } from '@kit/hooks/useAskAgain'
import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { useShowDepositWithdrawModal } from '@kit/views/Perp/components/DepositWithdraw/useShowDepositWithdrawModal'
import { PERPS_NETWORK_ID } from '@shared/constants/perps'
import { ETranslations } from '@shared/locale/ETranslations'
import { showEnableTradingDialog } from './showEnableTradingDialog'
import type { MissingStep } from './useMissingStep'

/**
 * 'address' has no text, as it returns early with a button of its own. 'loading' and 'enabling'
 * share theirs, so the label stays put when one turns into the other.
 */
const texts = {
  loading: ETranslations.perp_enable_trading,
  otherAccount: ETranslations.perp_account_cannot_trade,
  signer: ETranslations.perp_watch_only,
  connection: ETranslations.perp_waiting_for_connection,
  status: ETranslations.global_retry,
  deposit: ETranslations.perp_trade_deposit,
  enabling: ETranslations.perp_enable_trading,
}

const checkStatus = () => backgroundApiProxy.serviceHyperliquid.checkPerpsAccountStatus()

const look: ButtonProps = { variant: 'primary', size: 'large' }

/** Says what is missing before the account can trade, and does it where a press can. */
export function MissingStepButton({ step }: { step: MissingStep }) {
  const { formatMessage } = useIntl()
  const dialog = useInPageDialog()
  const { showDepositWithdrawModal } = useShowDepositWithdrawModal()
  const [isBusy, setIsBusy] = useState(false)
  // Stands before the early return because hooks must run in the same order at each render.
  // Failures are swallowed here, since nobody pressed; a press on the same check goes through
  // `tryWithToast`.
  useAskAgain(() => checkStatus().catch(() => undefined), step === 'status' ? 'failed' : 'there')
  if (step === 'address') {
    return (
      <HomeAccountSelectorProviderMirror>
        <AccountSelectorCreateAddressButton num={0} networkId={PERPS_NETWORK_ID} {...look} />
      </HomeAccountSelectorProviderMirror>
    )
  }

  // Makes a press handler that shows the button as loading while the task runs. For 'enabling'
  // that lasts until the dialog is shown, not until it is closed.
  const run = (task: () => Promise<unknown>) => async () => {
    setIsBusy(true)
    await tryWithToast(task)
    setIsBusy(false)
  }
  // An entry here is also what makes a step pressable.
  const actions: Partial<Record<MissingStep, () => unknown>> = {
    status: run(checkStatus),
    deposit: () => showDepositWithdrawModal('deposit'),
    enabling: run(() => showEnableTradingDialog(dialog)),
  }
  return (
    <Button
      {...look}
      loading={isBusy || step === 'loading'}
      disabled={!actions[step] && step !== 'loading'}
      onPress={actions[step]}
    >
      {formatMessage({ id: texts[step] })}
    </Button>
  )
}
