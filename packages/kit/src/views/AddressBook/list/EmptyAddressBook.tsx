/*
 * Shows what stands in place of the list when there is nothing to list. An empty book offers a
 * button that adds the first recipient, while a search without a match shows text alone, since the
 * book does have entries then.
 */
import { useIntl } from 'react-intl'
import { Empty } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalAddressBookRoutes, type ModalAddressBookParamList } from '@shared/routes'

export function RenderEmptyAddressBook() {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation<ModalAddressBookParamList>()
  return (
    <Empty
      flex={1}
      icon="SearchOutline"
      title={formatMessage({ id: ETranslations.address_book_no_results_title })}
      description={formatMessage({ id: ETranslations.address_book_empty_description })}
      buttonProps={{
        children: formatMessage({ id: ETranslations.address_book_add_address_title }),
        // Pushed without params, so EditItem starts from an empty entry and picks the network
        // itself.
        onPress: () => navigation.push(EModalAddressBookRoutes.EditItemModal),
      }}
    />
  )
}

export function RenderNoSearchResult() {
  const { formatMessage } = useIntl()
  return (
    <Empty
      icon="SearchOutline"
      title={formatMessage({ id: ETranslations.address_book_no_results_title })}
      description={formatMessage({ id: ETranslations.address_book_no_results_description })}
    />
  )
}
