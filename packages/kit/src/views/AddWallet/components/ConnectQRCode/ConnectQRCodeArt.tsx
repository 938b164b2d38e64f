import { Icon, Stack, XStack, YStack } from '@components/index'

/** A phone looks at the code on a device. */
export const ConnectQRCodeArt = () => (
  <XStack
    aria-hidden
    height={156}
    flexShrink={0}
    alignItems="center"
    justifyContent="center"
    gap="$5"
    borderRadius="$5"
    bg="$bgSubdued"
  >
    <YStack
      width={80}
      height={104}
      alignItems="center"
      justifyContent="center"
      gap="$2"
      borderRadius="$4"
      bg="$bgPrimary"
      boxShadow="$raised"
    >
      <Icon name="QrCodeOutline" size="$12" color="$textOnColor" />
      <Stack width={28} height={4} borderRadius="$full" bg="$textOnColor" opacity={0.5} />
    </YStack>
    <XStack gap="$1.5">
      {[0, 1, 2].map((dot) => (
        <Stack key={dot} width={6} height={6} borderRadius="$full" bg="$borderStrong" />
      ))}
    </XStack>
    <YStack
      width={66}
      height={124}
      alignItems="center"
      justifyContent="center"
      borderRadius="$5"
      borderWidth={2}
      borderColor="$borderStrong"
      bg="$bgApp"
    >
      <Icon name="ScanOutline" size="$9" color="$icon" />
    </YStack>
  </XStack>
)
