import { XStack, YStack } from '@components/index'
import { FocusDisplayInput } from './FocusDisplayInput'

/** In two columns, to be read down the first one and then the second. Where a word could be cut, one follows the other. */
export function PhraseWordColumns({ words }: { words: readonly string[] }) {
  const half = Math.ceil(words.length / 2)
  const columns = [words.slice(0, half), words.slice(half)]
  return (
    <XStack role="list" gap="$2.5" $xs={{ flexDirection: 'column' }}>
      {columns.map((column, at) => (
        <YStack key={at} flex={1} gap="$2.5">
          {column.map((word, row) => {
            const index = at * half + row
            return <FocusDisplayInput key={index} text={word} index={index} />
          })}
        </YStack>
      ))}
    </XStack>
  )
}
