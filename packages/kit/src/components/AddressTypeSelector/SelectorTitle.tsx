import { useIntl } from 'react-intl'
import { Icon, IconButton, listItemPressStyle, SizableText, XStack } from '@components/index'
import { openUrlExternal } from '@shared/links/openUrl'
import { ETranslations } from '@shared/locale/ETranslations'

type SelectorTitleProps = {
  /** Explains the types. */
  helpLink?: string
  closePopover: () => void
}

export function SelectorTitle({ helpLink, closePopover }: SelectorTitleProps) {
  const { formatMessage } = useIntl()
  const title = (
    <SizableText role="heading" aria-level={2} size="$headingLg" $gtMd={{ fontSize: 16 }}>
      {formatMessage({ id: ETranslations.address_type_selector_title })}
    </SizableText>
  )
  return (
    <XStack alignItems="center" justifyContent="space-between" minHeight={44} pl="$5" pr="$3" py="$2">
      {helpLink ? (
        <XStack
          role="link"
          alignItems="center"
          gap="$1.5"
          borderRadius="$2"
          hitSlop={8}
          {...listItemPressStyle}
          onPress={() => openUrlExternal(helpLink)}
        >
          {title}
          <Icon name="QuestionmarkOutline" size="$4.5" color="$iconSubdued" />
        </XStack>
      ) : (
        title
      )}
      <IconButton
        icon="CrossedSmallOutline"
        title={formatMessage({ id: ETranslations.global_close })}
        variant="tertiary"
        $gtMd={{ display: 'none' }}
        onPress={closePopover}
      />
    </XStack>
  )
}
