/*
 * Offers a tab for each text that is left after filtering and shows the data of the chosen one,
 * with a copy button for that same text if wanted. The choice is kept as a title and looked up in
 * the current data at each rendering.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { IconButton, SizableText, useClipboard, XStack, YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { DataViewer } from './DataViewer'

type DataViewerTabProps = {
  /**
   * Titles serve as React keys and as the choice, so they must differ within a group.
   */
  dataGroup: readonly { title: string; data: string }[]
  showEmptyData?: boolean
  showCopy?: boolean
}

/** Several texts of raw data, one at a time. */
export function DataViewerTab({ dataGroup, showEmptyData = false, showCopy = false }: DataViewerTabProps) {
  const { formatMessage } = useIntl()
  const { copyText } = useClipboard()
  const shown = dataGroup.filter(({ data }) => showEmptyData || data)
  const [chosenTitle, setChosenTitle] = useState<string>()
  // If 'ABI' is chosen and its data becomes empty, the first remaining tab is shown; the chosen
  // title is kept, so ABI comes back with its data.
  const chosen = shown.find(({ title }) => title === chosenTitle) ?? shown[0]
  if (!chosen) return null
  return (
    <YStack gap="$2">
      <XStack role="tablist" alignItems="center" gap="$4">
        {shown.map(({ title }) => {
          const isChosen = title === chosen.title
          return (
            <SizableText
              key={title}
              role="tab"
              aria-selected={isChosen}
              size={isChosen ? '$bodyMdMedium' : '$bodyMd'}
              color={isChosen ? '$text' : '$textSubdued'}
              onPress={() => setChosenTitle(title)}
            >
              {title}
            </SizableText>
          )
        })}
        {showCopy && (
          <IconButton
            icon="Copy3Outline"
            title={formatMessage({ id: ETranslations.global_copy })}
            variant="tertiary"
            size="small"
            ml="auto"
            onPress={() => copyText(chosen.data)}
          />
        )}
      </XStack>
      <DataViewer key={chosen.title} {...chosen} />
    </YStack>
  )
}
