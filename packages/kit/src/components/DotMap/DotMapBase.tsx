import { useIntl } from 'react-intl'
import { Icon, SizableText, Stack, XStack, YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { DotColumns, DotWord } from './DotWord'
import { dotWeights, type DotMapRowData } from './mnemonicToDotMapValues'

const labelWidth = 22

const DotMapBaseHeader = () => (
  <XStack aria-hidden gap="$1.5" alignItems="flex-end">
    <Stack width={labelWidth} alignItems="flex-end">
      <Icon name="KelvraMarkIllus" size="$4" color="$iconSubdued" />
    </Stack>
    <DotColumns
      renderGroup={(from) =>
        dotWeights.slice(from, from + 4).map((weight) => (
          <Stack key={weight} flex={1} height={32} justifyContent="flex-end" alignItems="center">
            <Stack width={32} height={16} mb={8} transform="rotate(-90deg)">
              <SizableText size="$bodyXs" color="$textSubdued" fontVariant="tabular-nums">
                {weight}
              </SizableText>
            </Stack>
          </Stack>
        ))
      }
    />
  </XStack>
)

function DotMapRow({ data: { index, values } }: { data: DotMapRowData }) {
  const { formatMessage } = useIntl()
  const isFiller = values.length === 0
  const numbers = dotWeights.filter((_, at) => values[at]).join(', ')
  return (
    <XStack
      role="listitem"
      aria-hidden={isFiller}
      aria-label={formatMessage({ id: ETranslations.dorvek_word_dots }, { index, numbers })}
      alignItems="center"
      gap="$1.5"
    >
      <SizableText
        aria-hidden
        width={labelWidth}
        size="$bodySm"
        color={isFiller ? '$textDisabled' : '$textSubdued'}
        textAlign="right"
        fontVariant="tabular-nums"
      >
        {index}
      </SizableText>
      <DotWord values={values} />
    </XStack>
  )
}

const DotMapRowGroup = ({ items }: { items: readonly DotMapRowData[] }) => (
  <YStack role="presentation" gap="$px">
    {items.map((data) => (
      <DotMapRow key={data.index} data={data} />
    ))}
  </YStack>
)

/** One side of a plate, as it is to be marked. */
export const DotMapBase = ({ items }: { items: readonly DotMapRowData[] }) => (
  <YStack role="list" gap="$1.5" width="100%" maxWidth={400} alignSelf="center">
    <DotMapBaseHeader />
    {[0, 4, 8].map((from) => (
      <DotMapRowGroup key={from} items={items.slice(from, from + 4)} />
    ))}
  </YStack>
)
