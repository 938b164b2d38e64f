import { useIntl } from 'react-intl'
import { SizableText, Stack, XStack, type SizableTextProps } from '@components/index'
import type { HistorySection } from '@chains/display'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { ETranslations } from '@shared/locale/ETranslations'

type SectionHeaderProps = { section: HistorySection; index: number }

export function TxHistoryListViewSectionHeader({ section, index }: SectionHeaderProps) {
  const { formatMessage } = useIntl()
  const isPending = section.data[0]?.decodedTx.status === EDecodedTxStatus.Pending
  const title = 'title' in section ? section.title : formatMessage({ id: section.titleKey })
  const text: SizableTextProps = { role: 'heading', 'aria-level': 3, size: '$headingXs', numberOfLines: 1 }
  return (
    <XStack alignItems="center" gap="$2" px="$5" py="$2" mt={index === 0 ? undefined : '$5'}>
      {isPending && <Stack width="$2" height="$2" borderRadius="$full" bg="$iconCaution" />}
      <SizableText {...text} color={isPending ? '$textCaution' : '$textSubdued'}>
        {isPending ? formatMessage({ id: ETranslations.global_pending }) : title}
      </SizableText>
    </XStack>
  )
}
