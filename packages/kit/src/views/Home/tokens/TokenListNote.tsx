/*
 * Lays out one centred sentence above a small button; both texts come finished from the caller,
 * and nothing is kept here between renders.
 */
import { Button, SizableText, YStack } from '@components/index'

type TokenListNoteProps = { text: string; action: string; onPress: () => void }

/** What the list leaves out, and what helps. */
export const TokenListNote = ({ text, action, onPress }: TokenListNoteProps) => (
  <YStack alignItems="center" gap="$1" px="$5" py="$4">
    <SizableText size="$bodyMd" color="$textSubdued" textAlign="center">
      {text}
    </SizableText>
    <Button size="small" variant="tertiary" onPress={onPress}>
      {action}
    </Button>
  </YStack>
)
