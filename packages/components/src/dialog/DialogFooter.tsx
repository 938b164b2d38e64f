/*
 * Draws a dialog's cancel and confirm buttons and runs the confirmation. A stage tracks its
 * course: idle, busy on the press, lasting after 500ms, done once confirmDialog has settled, and
 * idle again 300ms later. The confirm function is also published through the dialog context, so it
 * can be started from outside the footer.
 */
import { use, useEffect, useState, useSyncExternalStore } from 'react'
import { useIntl } from 'react-intl'
import { ETranslations } from '@shared/locale/ETranslations'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { Button } from '../button/Button'
import { XStack } from '../primitives/stacks'
import { useMedia } from '../style/useMedia'
import { confirmDialog } from './confirmDialog'
import { DialogContext } from './DialogContext'
import type { DialogFooterProps } from './dialogTypes'
import { useConfirmButtonDisabled } from './useConfirmButtonDisabled'

type Stage = 'idle' | 'busy' | 'lasting' | 'done'

/** What follows by itself. The button shows that it is busy until the dialog has moved away. */
const nextStages: Partial<Record<Stage, { stage: Stage; afterMs: number }>> = {
  busy: { stage: 'lasting', afterMs: 500 },
  done: { stage: 'idle', afterMs: 300 },
}

export function DialogFooter(own: DialogFooterProps) {
  const intl = useIntl()
  const { dialogInstance, footer, confirm: confirmation } = use(DialogContext)
  // Settings from the context replace the footer's own props as a whole; the two aren't merged.
  const settings = useSyncExternalStore(footer.subscribe, footer.get) ?? own
  const { showFooter = true, showCancelButton = true, showConfirmButton = true, footerProps } = settings
  const { onConfirm, onConfirmText, onCancel, onCancelText, cancelButtonProps, tone, trackID } = settings
  // The two conditions are taken out of what is spread on the button, which gets the computed
  // isDisabled instead.
  const {
    disabled: _disabled,
    disabledOn: _disabledOn,
    ...confirmButtonProps
  } = settings.confirmButtonProps ?? {}
  const isDisabled = useConfirmButtonDisabled(settings.confirmButtonProps ?? {})
  const [stage, setStage] = useState<Stage>('idle')
  const size = useMedia().md ? 'large' : 'medium'
  // A change of stage or an unmount clears the timer, so an outdated step doesn't follow.
  useEffect(() => {
    const next = nextStages[stage]
    if (!next) return undefined
    // By then it may be done already, and only not drawn yet.
    const goOn = () => setStage((current) => (current === stage ? next.stage : current))
    const timer = setTimeout(goOn, next.afterMs)
    return () => clearTimeout(timer)
  }, [stage])

  const confirm = async () => {
    setStage('busy')
    if (trackID) defaultLogger.ui.dialog.dialogConfirm({ trackId: trackID })
    try {
      // A failed confirmation also ends in done, so the button doesn't stay busy, and the error
      // still goes on to the caller.
      await confirmDialog({ dialog: dialogInstance, onConfirm })
    } finally {
      setStage('done')
    }
  }
  // Requiring idle keeps a second confirmation from starting while one is running.
  const canConfirm = showFooter && showConfirmButton && !isDisabled && stage === 'idle'
  // Runs after every render, as it has no dependency list, so the context holds a function with
  // the latest onConfirm. It stands before the early return because hooks must run on each render.
  useEffect(() => confirmation.set(canConfirm ? confirm : undefined))
  if (!showFooter || (!showCancelButton && !showConfirmButton)) return null

  // What was confirmed may be done already, or go on without the dialog.
  const leaveText = stage === 'lasting' ? ETranslations.global_close : ETranslations.global_cancel
  // Doesn't wait for the dialog to close before onCancel runs, and hands its result to the button.
  const cancel = () => {
    void dialogInstance.close()
    return onCancel?.()
  }

  return (
    <XStack flexWrap="wrap" p="$5" pt={0} gap="$2.5" {...footerProps}>
      {showCancelButton && (
        <Button
          size={size}
          flexGrow={1}
          flexBasis={0}
          minWidth="min-content"
          px="$3"
          {...cancelButtonProps}
          onPress={cancel}
        >
          {onCancelText || intl.formatMessage({ id: leaveText })}
        </Button>
      )}
      {showConfirmButton && (
        <Button
          size={size}
          flexGrow={1}
          flexBasis={0}
          minWidth="min-content"
          px="$3"
          variant={tone === 'destructive' ? 'destructive' : 'primary'}
          loading={stage !== 'idle'}
          {...confirmButtonProps}
          disabled={isDisabled}
          onPress={confirm}
        >
          {onConfirmText || intl.formatMessage({ id: ETranslations.global_confirm })}
        </Button>
      )}
    </XStack>
  )
}
