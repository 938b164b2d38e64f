import { useIntl } from 'react-intl'
import { ActionList } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

/** The list of options closes first: a dialog and the device come next. */
export function AddHiddenWalletButton({
  isLoading,
  onClose,
  onPress,
}: {
  isLoading: boolean
  onClose: () => void
  onPress: () => Promise<void>
}) {
  const intl = useIntl()
  return (
    <ActionList.Item
      icon="PlusSmallOutline"
      label={intl.formatMessage({ id: ETranslations.global_add_hidden_wallet })}
      isLoading={isLoading}
      onClose={onClose}
      onPress={() => void onPress()}
    />
  )
}
