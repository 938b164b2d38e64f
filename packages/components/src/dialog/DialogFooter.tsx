import { use, useState, useSyncExternalStore } from 'react'
import { useIntl } from 'react-intl'
import { wait } from '@shared/helpers/timingHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { Button } from '../button/Button'
import { XStack } from '../primitives/stacks'
import { useMedia } from '../style/useMedia'
import { confirmDialog } from './confirmDialog'
import { DialogContext } from './DialogContext'
import type { DialogFooterProps } from './dialogTypes'
import { useConfirmButtonDisabled } from './useConfirmButtonDisabled'

/** The button shows that it is busy until the dialog has moved away. */
const busyTailMs = 300

export function DialogFooter(own: DialogFooterProps) {
  const intl = useIntl()
  const { dialogInstance, footer } = use(DialogContext)
  const settings = useSyncExternalStore(footer.subscribe, footer.get) ?? own
  const { showFooter = true, showCancelButton = true, showConfirmButton = true, footerProps } = settings
  const { onConfirm, onConfirmText, onCancel, onCancelText, cancelButtonProps, tone, trackID } = settings
  const {
    disabled: _disabled,
    disabledOn: _disabledOn,
    ...confirmButtonProps
  } = settings.confirmButtonProps ?? {}
  const isDisabled = useConfirmButtonDisabled(settings.confirmButtonProps ?? {})
  const [isBusy, setIsBusy] = useState(false)
  const size = useMedia().md ? 'large' : 'medium'
  if (!showFooter || (!showCancelButton && !showConfirmButton)) return null

  const confirm = async () => {
    setIsBusy(true)
    if (trackID) defaultLogger.ui.dialog.dialogConfirm({ trackId: trackID })
    try {
      await confirmDialog({ dialog: dialogInstance, onConfirm })
    } finally {
      void wait(busyTailMs).then(() => setIsBusy(false))
    }
  }
  const cancel = () => {
    void dialogInstance.close()
    return onCancel?.()
  }

  return (
    <XStack p="$5" pt={0} gap="$2.5" {...footerProps}>
      {showCancelButton && (
        <Button size={size} flexGrow={1} flexBasis={0} {...cancelButtonProps} onPress={cancel}>
          {onCancelText || intl.formatMessage({ id: ETranslations.global_cancel })}
        </Button>
      )}
      {showConfirmButton && (
        <Button
          size={size}
          flexGrow={1}
          flexBasis={0}
          variant={tone === 'destructive' ? 'destructive' : 'primary'}
          loading={isBusy}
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
