import { useId, useLayoutEffect, type RefObject } from 'react'
import type { View } from 'react-native'
import { useIntl } from 'react-intl'
import { Button, SizableText, Stack, useOverlay, XStack, YStack } from '@components/index'
import { DeviceAvatar } from '@kit/components/DeviceAvatar/DeviceAvatar'
import { ETranslations } from '@shared/locale/ETranslations'
import { devicePromptActions } from './devicePromptActions'
import type { Asked } from './HardwareSingletonDialogCmp'
import type { AskingDevice } from './useAskingDevice'

const away = { opacity: 0, transform: 'translateY(24px)' }

/** Lets pages scroll until nothing of them is left under the prompt: in a small window, it hides the recipient. */
function useCoveredBottom(panelRef: RefObject<View | null>) {
  useLayoutEffect(() => {
    const panel: unknown = panelRef.current
    if (!(panel instanceof HTMLElement)) return undefined
    const { style } = document.documentElement
    style.setProperty('--covered-bottom', `${panel.offsetHeight}px`)
    return () => void style.removeProperty('--covered-bottom')
  })
}

/**
 * Sends the user to the device. The page beneath can still be read and scrolled, since the device shows the same.
 * Whoever leaves the page doesn't want it any more.
 */
export function ConfirmOnDeviceToast({ prompt, state, device }: Asked & { device: AskingDevice }) {
  const { formatMessage } = useIntl()
  const titleId = useId()
  const { cancel } = devicePromptActions(state.connectId)
  const { rootRef, panelRef } = useOverlay({
    isOpen: true,
    isModal: false,
    isTransient: true,
    onBack: cancel,
  })
  useCoveredBottom(panelRef)
  return (
    <Stack
      ref={rootRef}
      position="absolute"
      inset={0}
      justifyContent="flex-end"
      alignItems="center"
      px="$4"
      pb="calc(env(safe-area-inset-bottom) + 16px)"
      pointerEvents="box-none"
      testID="SHOW_HARDWARE_TOAST_VIEWPORT_NAME"
    >
      <XStack
        ref={panelRef}
        role="alertdialog"
        aria-labelledby={titleId}
        aria-describedby={`${titleId}-description`}
        tabIndex={-1}
        width="100%"
        maxWidth={420}
        gap="$3"
        p="$4"
        alignItems="flex-start"
        borderRadius="$4"
        borderWidth={1}
        borderColor="$border"
        bg="$bg"
        boxShadow="$floating"
        outlineStyle="none"
        animation="medium"
        enterStyle={away}
      >
        {/* At 200% zoom the prompt would cover the page that the device is compared with. */}
        <Stack $xs={{ display: 'none' }}>
          <DeviceAvatar deviceType={device.deviceType} size="$12" />
        </Stack>
        <YStack flex={1} gap="$1">
          <SizableText id={titleId} size="$headingMd">
            {formatMessage({ id: prompt.title })}
          </SizableText>
          {device.name && (
            <SizableText size="$bodyMdMedium" numberOfLines={1}>
              {device.name}
            </SizableText>
          )}
          {prompt.description && (
            <SizableText id={`${titleId}-description`} size="$bodyMd" color="$textSubdued">
              {formatMessage({ id: prompt.description })}
            </SizableText>
          )}
          <Button size="small" alignSelf="flex-start" mt="$2" hitSlop={8} onPress={cancel}>
            {formatMessage({ id: ETranslations.global_cancel })}
          </Button>
        </YStack>
      </XStack>
    </Stack>
  )
}
