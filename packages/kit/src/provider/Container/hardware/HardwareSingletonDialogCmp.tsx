import { useId, useState } from 'react'
import { useIntl } from 'react-intl'
import { useAppIsLockedAtom } from '@background/states/atoms'
import { Dialog, IconButton, OverlayPanel, SizableText, Stack, YStack } from '@components/index'
import { DeviceLabel } from '@kit/components/Hardware/DeviceLabel'
import { useIsLate } from '@kit/hooks/useIsLate'
import { ETranslations } from '@shared/locale/ETranslations'
import type { HardwareUiState } from '@shared/types/hardwareUiState'
import type { DevicePrompt } from './describePrompt'
import { DevicePromptContent } from './DevicePromptContent'
import { devicePromptActions } from './devicePromptActions'
import { OPEN_ACTION_MIN_DURATION } from './hardwareDialogTimings'
import type { AskingDevice } from './useAskingDevice'

export type Asked = { prompt: DevicePrompt; state: HardwareUiState }

/** The one dialog in which devices ask. It stays open from one question to the next. */
export function HardwareSingletonDialogCmp({
  asked,
  device,
}: {
  asked: Asked | undefined
  device: AskingDevice
}) {
  const { formatMessage } = useIntl()
  const titleId = useId()
  const descriptionId = `${titleId}-description`
  const [isLocked] = useAppIsLockedAtom()
  const [shown, setShown] = useState<{ asked?: Asked; isOpen: boolean; id: number }>({ isOpen: false, id: 0 })
  const isChecking = asked?.prompt.kind === 'checking'
  const isLate = useIsLate(isChecking, OPEN_ACTION_MIN_DURATION)
  const next = isChecking && !isLate && !shown.isOpen ? undefined : asked
  if (next ? next.state !== shown.asked?.state || !shown.isOpen : shown.isOpen) {
    // While it closes, it still shows what it showed last.
    setShown(next ? { asked: next, isOpen: true, id: shown.id + 1 } : { ...shown, isOpen: false })
  }
  if (!shown.asked) return null

  const { prompt, state } = shown.asked
  const { cancel } = devicePromptActions(state.connectId)
  return (
    <OverlayPanel
      isOpen={shown.isOpen}
      onBack={cancel}
      onDismiss={cancel}
      canDrag={false}
      floatingPanelProps={{ width: 400 }}
      names={{ 'aria-labelledby': titleId, 'aria-describedby': descriptionId }}
    >
      <YStack flexShrink={1} overflow="auto" p="$5" gap="$5">
        <YStack gap="$2" aria-live="polite">
          <Dialog.Title id={titleId} pr="$10">
            {formatMessage({ id: prompt.title })}
          </Dialog.Title>
          {device.name && <DeviceLabel deviceType={device.deviceType} name={device.name} />}
          {prompt.description && (
            <SizableText id={descriptionId} size="$bodyLg" color="$textSubdued">
              {formatMessage({ id: prompt.description })}
            </SizableText>
          )}
        </YStack>
        {/* Anew with each question, and once the app is unlocked: what was typed is nobody else’s. */}
        {!isLocked && (
          <YStack key={shown.id} gap="$5">
            <DevicePromptContent prompt={prompt} state={state} deviceType={device.deviceType} />
          </YStack>
        )}
      </YStack>
      <Stack position="absolute" top="$3.5" right="$3">
        <IconButton
          icon="CrossedSmallOutline"
          title={formatMessage({ id: ETranslations.global_close })}
          variant="tertiary"
          onPress={cancel}
        />
      </Stack>
    </OverlayPanel>
  )
}
