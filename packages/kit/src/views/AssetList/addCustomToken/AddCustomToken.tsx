/*
 * Puts together the page on which a token is added by its contract. useCustomToken holds the
 * state; the form shows it, and the footer acts on it. The confirm button gives way to
 * CreateAddressButton when the account has no address on the chosen network.
 */
import { useIntl } from 'react-intl'
import { Page } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { ETranslations } from '@shared/locale/ETranslations'
import { CreateAddressButton } from './CreateAddressButton'
import { CustomTokenForm } from './CustomTokenForm'
import { useCustomToken, type CustomTokenParams } from './useCustomToken'

/** Lists a token that the account may have nothing of yet. */
export function AddCustomToken(params: CustomTokenParams) {
  const { walletId, indexedAccountId } = params
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const token = useCustomToken(params)
  // Creating an address needs an indexed account, so without one the disabled confirm button
  // stays. After creation the account check runs again, and once it finds the account the confirm
  // button returns. The page is closed from inside add, after the token is listed, so a failed
  // attempt leaves the form open.
  return (
    <Page scrollEnabled>
      <Page.Header title={formatMessage({ id: ETranslations.manage_token_custom_token_title })} />
      <Page.Body px="$5" pb="$5">
        <CustomTokenForm {...token} />
      </Page.Body>
      <Page.Footer
        onConfirmText={formatMessage({ id: ETranslations.manage_token_custom_token_button })}
        confirmButtonProps={{ disabled: !token.canAdd }}
        onConfirm={() => token.add(() => navigation.pop())}
        confirmButton={
          token.hasNoAddress && indexedAccountId ? (
            <CreateAddressButton
              walletId={walletId}
              indexedAccountId={indexedAccountId}
              networkId={token.selectedNetworkId}
              onCreated={token.runCheckAccountExist}
            />
          ) : undefined
        }
      />
    </Page>
  )
}
