import { useIntl } from 'react-intl'
import { Icon, listItemPressStyle, SizableText, useInPageDialog, XStack } from '@components/index'
import { PreSwapInfoItem } from '@kit/components/InfoItem/PreSwapInfoItem'
import SlippageSettingDialog, { type Slippage } from '@kit/components/SlippageSettingDialog'
import { ETranslations } from '@shared/locale/ETranslations'
import { writePercent } from '@shared/numbers/writePercent'

/** How far the price may move, and the way to change it. */
export function SlippageRow({
  slippage,
  autoValue,
  onChange,
}: {
  /** The one that holds now. */
  slippage: Slippage
  autoValue: number
  onChange: (slippage: Slippage) => void
}) {
  const { formatMessage } = useIntl()
  const dialog = useInPageDialog()
  const title = formatMessage({ id: ETranslations.swap_page_slippage })
  const choose = () =>
    dialog.show({
      title,
      renderContent: (
        <SlippageSettingDialog swapSlippage={slippage} autoValue={autoValue} onSave={onChange} />
      ),
    })
  return (
    <PreSwapInfoItem
      title={title}
      popoverContent={formatMessage({ id: ETranslations.swap_page_slippage_desc })}
      value={
        <XStack
          role="button"
          aria-label={`${title}: ${writePercent(slippage.value)}`}
          aria-haspopup="dialog"
          alignItems="center"
          gap="$1"
          borderRadius="$2"
          hitSlop={{ top: 10, bottom: 10 }}
          {...listItemPressStyle}
          onPress={choose}
        >
          <SizableText size="$bodyMdMedium">{writePercent(slippage.value)}</SizableText>
          <Icon name="ChevronRightSmallOutline" size="$5" color="$iconSubdued" />
        </XStack>
      }
    />
  )
}
