/*
 * Asks before closing all positions of an account, naming their number and their summed profit or
 * loss, and closes them on confirmation. The dialog stays open with a loading button while the
 * request runs. It goes away on success and can be confirmed again after a failure.
 */
import { BigNumber } from 'bignumber.js'
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { usePerpsActiveAccountAtom } from '@background/states/atoms'
import { Button, Dialog, SizableText, YStack, type DialogInstance } from '@components/index'
import { useIsSettled } from '@kit/hooks/useIsSettled'
import { useHyperliquidActions, usePerpsActivePositionAtom } from '@kit/states/jotai/contexts/perps'
import { PerpsProviderMirror } from '@kit/views/Perp/PerpsProviderMirror'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { TradingGuardWrapper } from '../TradingPanel/TradingGuardWrapper'
import { describeGain, writeGain } from './describeGain'

function CloseAllForm({ onClose }: { onClose: () => void }) {
  const { formatMessage } = useIntl()
  const actions = useHyperliquidActions()
  const isSettled = useIsSettled()
  const [{ accountAddress: active }] = usePerpsActiveAccountAtom()
  // Fixed at the first render, so the request names the account the dialog was opened for, even if
  // another becomes active.
  const [accountAddress] = useState(active ?? '')
  const [current] = usePerpsActivePositionAtom()
  /** From then on the words stay as they were confirmed, while some are closed already. */
  const [confirmed, setConfirmed] = useState<typeof current>()
  const { activePositions } = confirmed ?? current
  // The leading 0 is for an empty list, where BigNumber.sum without arguments gives NaN. Profits
  // of 15.5 and -20 add up to -4.5.
  const profit = BigNumber.sum(0, ...activePositions.map(({ position }) => position.unrealizedPnl))

  const confirm = async () => {
    // Keeps the count and profit from shrinking as positions close one after another, and sets the
    // button to loading.
    setConfirmed(current)
    try {
      await actions.current.closeAllPositions({ accountAddress })
      // confirmed isn't cleared here, so the button keeps loading until the dialog is gone.
      onClose()
    } catch {
      // A notice has said which stay open.
      setConfirmed(undefined)
    }
  }
  return (
    <YStack gap="$5">
      <SizableText size="$bodyLg" color="$textSubdued">
        {formatMessage(
          { id: ETranslations.perp_close_all_msg },
          { count: activePositions.length, profit: writeGain(describeGain(profit)) },
        )}
      </SizableText>
      <TradingGuardWrapper right="key">
        <Button
          variant="primary"
          size="large"
          loading={confirmed !== undefined}
          disabled={!isSettled}
          onPress={confirm}
        >
          {formatMessage({ id: ETranslations.explore_close_all })}
        </Button>
      </TradingGuardWrapper>
    </YStack>
  )
}

export function showCloseAllDialog(): DialogInstance {
  // onClose uses dialog before this assignment is done, which works because it is called only
  // later, after a confirmation.
  const dialog = Dialog.show({
    title: appLocale.intl.formatMessage({ id: ETranslations.perp_close_all_title }),
    showFooter: false,
    renderContent: (
      <PerpsProviderMirror>
        <CloseAllForm onClose={() => void dialog.close()} />
      </PerpsProviderMirror>
    ),
  })
  return dialog
}
