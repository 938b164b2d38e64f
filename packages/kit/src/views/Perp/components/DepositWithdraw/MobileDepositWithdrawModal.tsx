/*
 * Shows the deposit and withdrawal forms as a page of their own, inside the providers they read
 * from. The page follows the active account: without an address it offers to create one, and once
 * the atom holds an address the forms take that place.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { usePerpsActiveAccountAtom } from '@background/states/atoms'
import { Empty, Page, YStack } from '@components/index'
import { AccountSelectorCreateAddressButton } from '@kit/components/AccountSelector'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { PERPS_NETWORK_ID } from '@shared/constants/perps'
import { ETranslations } from '@shared/locale/ETranslations'
import { PerpsProviderMirror } from '../../PerpsProviderMirror'
import { DepositWithdrawContent } from './DepositWithdrawContent'
import { hasAddress } from './SelectedPerpsAccount'
import { getLastAction } from './useShowDepositWithdrawModal'

function MobileDepositWithdrawModal() {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const [selectedAccount] = usePerpsActiveAccountAtom()
  // The function is passed, not called, so React reads the last action once, when the page opens.
  // Later renders keep that value.
  const [actionType] = useState(getLastAction)
  return (
    <Page scrollEnabled>
      <Page.Header title={formatMessage({ id: ETranslations.global_perp })} />
      <Page.Body>
        <YStack px="$5" pb="$5" gap="$4">
          {hasAddress(selectedAccount) ? (
            <DepositWithdrawContent
              params={{ actionType }}
              selectedAccount={selectedAccount}
              isOnPage
              onClose={() => navigation.pop()}
            />
          ) : (
            <>
              <Empty
                icon="WalletOutline"
                title={formatMessage({ id: ETranslations.perp_select_account_msg })}
              />
              <AccountSelectorCreateAddressButton num={0} networkId={PERPS_NETWORK_ID} size="large" />
            </>
          )}
        </YStack>
      </Page.Body>
    </Page>
  )
}

/**
 * The providers have to be a component further out, since hooks in the inner component find only
 * the contexts above it.
 */
export default function MobileDepositWithdrawModalWithProvider() {
  return (
    <HomeAccountSelectorProviderMirror>
      <PerpsProviderMirror>
        <MobileDepositWithdrawModal />
      </PerpsProviderMirror>
    </HomeAccountSelectorProviderMirror>
  )
}
