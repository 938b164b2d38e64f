import type { ReactNode } from 'react'
import { IconButton, SizableText, Theme, XStack, YStack } from '@components/index'
import { models, type ModelName } from '../firmware/models'

type DeviceBodyProps = {
  model: ModelName
  /** What its screen shows. */
  children: ReactNode
  /** Each is missing while its button does nothing. */
  onReject?: () => void
  onConfirm?: () => void
}

/** A small device: a screen, and below it a button for No and one for Yes. */
export const DeviceBody = ({ model, children, onReject, onConfirm }: DeviceBodyProps) => (
  <YStack
    role="region"
    aria-label={`${models[model].name} (simulated)`}
    alignSelf="center"
    width="100%"
    maxWidth={320}
    flexShrink={0}
    gap="$4"
    p="$4"
    pb="$5"
    borderRadius="$9"
    borderWidth={1}
    borderColor="$border"
    bg="$bgStrong"
    boxShadow="$floating"
  >
    {/* Its screen is dark, whatever the window's theme. */}
    <Theme name="dark">
      <YStack
        aria-live="polite"
        height={344}
        borderRadius="$6"
        bg="$bgApp"
        borderWidth={1}
        borderColor="$border"
        overflow="hidden"
      >
        {children}
      </YStack>
    </Theme>
    <XStack justifyContent="space-between" alignItems="center" px="$4">
      <IconButton
        icon="CrossedLargeOutline"
        title="Reject"
        size="large"
        borderRadius="$full"
        bg="$bgApp"
        disabled={!onReject}
        onPress={onReject}
      />
      <SizableText size="$headingXs" color="$textSubdued">
        Simulated
      </SizableText>
      <IconButton
        icon="CheckLargeOutline"
        title="Confirm"
        variant="primary"
        size="large"
        borderRadius="$full"
        disabled={!onConfirm}
        onPress={onConfirm}
      />
    </XStack>
  </YStack>
)
