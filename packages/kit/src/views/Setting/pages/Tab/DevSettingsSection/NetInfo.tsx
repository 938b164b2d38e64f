/*
 * Prints both reachability values of `useNetInfo` as text, so one that is null or undefined shows
 * as that word, with a button that asks for a fresh look.
 */
import { Button, refreshNetInfo, SizableText, useNetInfo, YStack } from '@components/index'

/** What the app thinks of its way to the internet. */
export function NetInfo() {
  const { isInternetReachable, isRawInternetReachable } = useNetInfo()
  return (
    <YStack px="$5" py="$2" gap="$2" alignItems="flex-start">
      <SizableText>{`isInternetReachable: ${isInternetReachable}`}</SizableText>
      <SizableText>{`isRawInternetReachable: ${isRawInternetReachable}`}</SizableText>
      <Button onPress={refreshNetInfo}>Refresh</Button>
    </YStack>
  )
}
