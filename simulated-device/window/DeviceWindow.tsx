/*
 * Gives the devices a page of their own, with the theme, the layers and the overlay container that
 * the shared components are used with. `Devices` waits for its holder inside `Suspense`, and until
 * that is there, a text says they are in use in another window. The title and the warning about
 * real funds stand outside it, so they show in both cases.
 */
import { Suspense, type ComponentProps } from 'react'
import { useColorScheme } from 'react-native'
import {
  Badge,
  ConfigProvider,
  OverlayContainer,
  Portal,
  ScrollView,
  SizableText,
  WindowLayer,
  XStack,
  YStack,
  type HyperlinkTextProps,
} from '@components/index'
import { Devices } from './Devices'

/**
 * Shows the default message as it stands, without looking up a translation.
 */
const HyperlinkText = ({ defaultMessage, size, color }: HyperlinkTextProps) => (
  <SizableText size={size} color={color}>
    {defaultMessage}
  </SizableText>
)

export function DeviceWindow(props: ComponentProps<typeof Devices>) {
  // Anything but dark, also when no preference is known, counts as light.
  const theme = useColorScheme() === 'dark' ? 'dark' : 'light'
  return (
    <ConfigProvider theme={theme} locale="en" HyperlinkText={HyperlinkText}>
      <WindowLayer name="pages" bg="$bgApp">
        <ScrollView flex={1} contentContainerStyle={{ alignItems: 'center', px: '$5', py: '$6' }}>
          <YStack width="100%" maxWidth={720} gap="$5">
            <YStack gap="$1">
              <XStack alignItems="center" gap="$2">
                <SizableText role="heading" aria-level={1} size="$headingXl">
                  Test devices
                </SizableText>
                <Badge badgeType="warning">Simulated</Badge>
              </XStack>
              <SizableText color="$textSubdued">
                Everybody knows their phrases. Never use them for real funds.
              </SizableText>
            </YStack>
            <Suspense
              fallback={
                <SizableText>They are in another window. Close that one to use them here.</SizableText>
              }
            >
              <Devices {...props} />
            </Suspense>
          </YStack>
        </ScrollView>
      </WindowLayer>
      <OverlayContainer>
        <Portal.Container name={Portal.Constant.FULL_WINDOW_OVERLAY_PORTAL} />
      </OverlayContainer>
    </ConfigProvider>
  )
}
