import { useIntl } from 'react-intl'
import { SizableText, YStack } from '@components/index'
import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { ETranslations } from '@shared/locale/ETranslations'
import { DAppAccountListItem, type DAppAccountListItemProps } from './DAppAccountListItem'

/** The account of a request. Stands in the account selector's scene of the site. */
export function DAppAccountListStandAloneItem(props: DAppAccountListItemProps) {
  const { formatMessage } = useIntl()
  return (
    <YStack gap="$2" testID="DAppAccountListStandAloneItem">
      <SizableText size="$headingMd">{formatMessage({ id: ETranslations.global_accounts })}</SizableText>
      <DAppAccountListItem {...props} />
    </YStack>
  )
}

/** The account of the home screen, to be seen only. */
export const DAppAccountListStandAloneItemForHomeScene = () => (
  <HomeAccountSelectorProviderMirror>
    <DAppAccountListStandAloneItem num={0} readonly />
  </HomeAccountSelectorProviderMirror>
)
