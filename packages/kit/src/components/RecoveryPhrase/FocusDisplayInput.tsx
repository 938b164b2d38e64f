/*
 * Draws one numbered word as a list item, so it belongs inside a parent with the list role. The
 * word can be selected and its number can't. The index counts from 0 but is shown from 1: index 11
 * reads 12.
 */
import { SizableText, XStack } from '@components/index'

type FocusDisplayInputProps = {
  text: string
  /** Counted from 0. */
  index: number
  testID?: string
}

/** One word of a phrase with its place. */
export const FocusDisplayInput = ({ text, index, testID = '' }: FocusDisplayInputProps) => (
  <XStack
    role="listitem"
    alignItems="center"
    gap="$2"
    px="$2"
    py="$1"
    borderWidth="$px"
    borderColor="$borderSubdued"
    borderRadius="$2"
    bg="$bgDisabled"
    $md={{ px: '$3', py: '$2', borderRadius: '$2.5' }}
  >
    <SizableText minWidth={20} color="$textSubdued" fontVariant="tabular-nums" userSelect="none">
      {index + 1}
    </SizableText>
    <SizableText size="$bodyLgMedium" userSelect="text" testID={testID}>
      {text}
    </SizableText>
  </XStack>
)
