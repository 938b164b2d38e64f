import { useIntl } from 'react-intl'
import { Empty, type EmptyProps } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

type EmptySearchProps = EmptyProps & {
  /** Offers to add the token that wasn't found. */
  manageTokenEnabled?: boolean
  onManageToken?: () => unknown
}

export function EmptySearch({ manageTokenEnabled = false, onManageToken, ...props }: EmptySearchProps) {
  const { formatMessage } = useIntl()
  return (
    <Empty
      {...props}
      testID="Wallet-No-Search-Empty"
      icon="SearchOutline"
      title={formatMessage({ id: ETranslations.global_search_no_results_title })}
      description={manageTokenEnabled && formatMessage({ id: ETranslations.manage_token_empty_msg })}
      button={
        manageTokenEnabled && (
          <Empty.Button onPress={onManageToken}>
            {formatMessage({ id: ETranslations.manage_token_custom_token_button })}
          </Empty.Button>
        )
      }
    />
  )
}
