/*
 * Draws a decorative stack of notification cards, hidden from screen readers. The front card holds
 * a logo, two gray bars for text and an arrow; two empty cards behind it grow narrower and
 * fainter.
 */
import { Icon, Stack, XStack, YStack, type StackProps } from '@components/index'

/**
 * The caller's props are spread last, so they override the defaults: the rear cards replace the
 * width and use a negative margin and z-index to slide up behind the front one.
 */
const Card = (props: StackProps) => (
  <XStack
    alignItems="center"
    gap="$3"
    width="$64"
    height="$16"
    px="$3.5"
    borderRadius="$4"
    borderWidth={1}
    borderColor="$borderSubdued"
    bg="$bg"
    {...props}
  />
)

/** A notification, and those beneath it. */
export const NotificationArt = () => (
  <YStack aria-hidden alignItems="center" pt="$2">
    <Card boxShadow="$raised">
      <Stack
        width="$9"
        height="$9"
        alignItems="center"
        justifyContent="center"
        borderRadius="$2.5"
        bg="$bgPrimary"
      >
        <Icon name="KelvraMarkIllus" size="$6" color="$textOnColor" />
      </Stack>
      <YStack flex={1} gap="$2">
        <Stack width="60%" height="$2" borderRadius="$full" bg="$neutral5" />
        <Stack width="90%" height="$2" borderRadius="$full" bg="$neutral3" />
      </YStack>
      <Icon name="ArrowBottomOutline" size="$5" color="$iconSuccess" />
    </Card>
    <Card zIndex={-1} width="$56" mt={-52} opacity={0.7} />
    <Card zIndex={-2} width="$48" mt={-52} opacity={0.4} />
  </YStack>
)
