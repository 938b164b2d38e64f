import { Button, SizableText, Stack, type ButtonProps } from '@components/index'

type WordItemProps = ButtonProps & {
  word: string
  /** Its place in the row. */
  number: number
}

/**
 * A suggested word. On a keyboard, its number chooses it. It has no test id: presses are logged under theirs, and the
 * log would hold the phrase.
 */
export const WordItem = ({ word, number, ...props }: WordItemProps) => (
  <Stack>
    <Button size="small" tabIndex={-1} {...props}>
      {word}
    </Button>
    <Stack
      aria-hidden
      display="none"
      $gtMd={{ display: 'flex' }}
      position="absolute"
      top={-6}
      right={-6}
      px="$1"
      borderRadius="$full"
      bg="$bgInverse"
      pointerEvents="none"
    >
      <SizableText size="$bodyXs" color="$textInverse">
        {number}
      </SizableText>
    </Stack>
  </Stack>
)
