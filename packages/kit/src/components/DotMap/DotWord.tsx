import type { ReactNode } from 'react'
import { Stack, XStack } from '@components/index'

const places = [0, 1, 2, 3]

/** What stands in the twelve columns of a plate: three groups of four. */
export const DotColumns = ({ renderGroup }: { renderGroup: (from: number) => ReactNode }) => (
  <XStack flex={1} gap="$1.5">
    {[0, 4, 8].map((from) => (
      <XStack key={from} flex={1} flexBasis={0}>
        {renderGroup(from)}
      </XStack>
    ))}
  </XStack>
)

const Dot = ({ value, disabled }: { value: boolean; disabled: boolean }) => (
  <Stack
    flex={1}
    aspectRatio={1}
    alignItems="center"
    justifyContent="center"
    bg={disabled ? '$bgStrong' : '$bgApp'}
  >
    {value && <Stack width="60%" height="60%" borderRadius="$full" bg="#299764" />}
  </Stack>
)

const Dot4Group = ({ values, disabled }: { values: readonly boolean[]; disabled: boolean }) => (
  <XStack flex={1} gap={1} borderWidth={1} borderColor="$border" bg="$border">
    {places.map((at) => (
      <Dot key={at} value={values.length >= places.length && values[at]} disabled={disabled} />
    ))}
  </XStack>
)

/** The dots of one word. Without any values, its row stays empty. */
export const DotWord = ({ values }: { values: readonly boolean[] }) => (
  <DotColumns
    renderGroup={(from) => (
      <Dot4Group values={values.slice(from, from + places.length)} disabled={values.length === 0} />
    )}
  />
)
