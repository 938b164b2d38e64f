/*
 * Renders nothing and works through its effects: while mounted it holds the device awake and sets
 * up two guards, one for leaving the modal and one for leaving the app. Both guards show the same
 * texts. Confirming in the modal guard starts leaveTransfer, which nobody waits for.
 */
import { useEffect } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { vudadTransferAtom } from '@background/states/atoms'
import { useAppExitPrevent } from '@kit/hooks/useAppExitPrevent'
import { useModalExitPrevent } from '@kit/hooks/useModalExitPrevent'
import { platform } from '@platform/index'
import { wait } from '@shared/helpers/timingHelpers'
import { ETranslations } from '@shared/locale/ETranslations'

async function leaveTransfer(): Promise<void> {
  const { serviceVudadTransfer } = backgroundApiProxy
  // Kept as functions so that none starts before its turn: the QR code hook is refreshed only 600
  // ms after handleLeaveRoom has settled, even if that call failed.
  const steps = [
    () => serviceVudadTransfer.clearSensitiveData(),
    () => serviceVudadTransfer.handleLeaveRoom(),
    () => wait(600),
    () => serviceVudadTransfer.refreshQrcodeHook(),
  ]
  for (const step of steps) {
    try {
      await step()
    } catch {
      // The user leaves in any case.
    }
  }
}

/** Keeps the screen on, and asks before the user leaves wallets that are on their way. */
export function VudadTransferExitPrevent({ shouldPreventRemove = true }: { shouldPreventRemove?: boolean }) {
  const { formatMessage } = useIntl()
  const texts = {
    title: formatMessage({ id: ETranslations.confirm_exit_dialog_title }),
    message: formatMessage({ id: ETranslations.confirm_exit_dialog_desc }),
  }
  // What hold returns becomes the effect's cleanup and runs at unmount.
  useEffect(() => platform.keepAwake.hold(), [])
  useModalExitPrevent({
    ...texts,
    shouldPreventRemove,
    // Reads the atom when called, not at render, so a flag that useVudadTransferExit cleared just
    // before popStack already counts.
    isOver: async () => !(await vudadTransferAtom.get()).shouldPreventExit,
    onConfirm: () => void leaveTransfer(),
  })
  useAppExitPrevent({ ...texts, shouldPreventExitOnAndroid: true })
  return null
}
