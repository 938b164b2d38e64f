/*
 * Shows the address on which an account receives on one network, as a QR code and as text, or a
 * placeholder while the device that holds its keys has not proved it. The route params go to
 * useReceiveAccount, which gives the account and derive type in use; these go on to
 * useAddressVerification. Its isRevealed picks between the code and HiddenAddress and decides
 * whether the footer with the copy button exists, so an unproved address can't be copied from
 * there. Choosing another address type has to reset the verification before the account is
 * switched.
 */
import { useIntl } from 'react-intl'
import { Badge, Page, SizableText, useClipboard, XStack, YStack } from '@components/index'
import { AddressAlerts } from '@kit/components/AddressAlerts/AddressAlerts'
import { Address } from '@kit/components/Address/Address'
import { WatchOnlyBadge } from '@kit/components/Address/WatchOnlyBadge'
import { AddressTypeSelector } from '@kit/components/AddressTypeSelector/AddressTypeSelector'
import { HyperlinkText } from '@kit/components/HyperlinkText/HyperlinkText'
import { NamesakeContract } from '@kit/components/Token/NamesakeContract'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { useNetwork } from '@kit/hooks/useNetwork'
import { useVaultSettings } from '@kit/hooks/useVaultSettings'
import { ETranslations } from '@shared/locale/ETranslations'
import { cleanTokenSymbol } from '@shared/tokens/cleanTokenText'
import { EModalReceiveRoutes, type ModalReceiveParamList } from '@shared/routes'
import { AddressQRCode } from '../receiveToken/AddressQRCode'
import { EAddressState } from '../receiveToken/EAddressState'
import { HiddenAddress } from '../receiveToken/HiddenAddress'
import { useAddressVerification } from '../receiveToken/useAddressVerification'
import { useReceiveAccount } from '../receiveToken/useReceiveAccount'

const noteStyle = { size: '$bodyMd', color: '$textSubdued', textAlign: 'center', maxWidth: '$80' } as const

/** The address of an account on one network. */
export default function ReceiveToken() {
  const intl = useIntl()
  const { copyText } = useClipboard()
  const { params } = useAppRoute<ModalReceiveParamList, EModalReceiveRoutes.ReceiveToken>()
  const { walletId, networkId, token, disableSelector } = params
  const navigation = useAppNavigation<ModalReceiveParamList>()
  // The account and derive type are read from this hook and not from params, since the type
  // selector can replace them while the page is open. The address, alerts, watch-only badge and
  // verification below follow this account.
  const { account, deriveType, deriveInfo, isFresh, choose } = useReceiveAccount(params)
  // The spread has to come first, so that the current account and derive type win over those in
  // the route params. In the reverse order the device would be asked about the account with which
  // the page was opened, not the one on screen. Other params, such as customReceiveAddressPath,
  // pass through unchanged.
  const verification = useAddressVerification({ ...params, account, deriveType })
  const { state, isRevealed, verify, skip } = verification
  const network = useNetwork({ networkId })
  // Without vault settings the empty object leaves the flag undefined, and the type selector stays
  // away.
  const { mergeDeriveAssetsEnabled } = useVaultSettings({ networkId }) ?? {}
  const { address } = account

  return (
    <Page scrollEnabled>
      <Page.Header title={intl.formatMessage({ id: ETranslations.global_receive })} />
      <Page.Body>
        <YStack flexGrow={1} alignItems="center" justifyContent="center" gap="$6" px="$5" py="$4">
          <XStack alignItems="center" justifyContent="center" flexWrap="wrap" gap="$2">
            <SizableText size="$headingXl">
              {cleanTokenSymbol(token?.symbol ?? network?.symbol ?? '')}
            </SizableText>
            <Badge badgeSize="lg">{network?.name ?? ''}</Badge>
            {mergeDeriveAssetsEnabled && (
              <AddressTypeSelector
                placement="bottom"
                walletId={walletId}
                networkId={networkId}
                indexedAccountId={account.indexedAccountId ?? ''}
                activeDeriveType={deriveType}
                activeDeriveInfo={deriveInfo}
                disableSelector={disableSelector}
                showTriggerWhenDisabled
                onSelect={(choice) => {
                  // The hook keeps one result together with its address, so a switch from A to B
                  // hides B by itself. Without this call, though, the result for A would survive
                  // the detour: going from a verified A to B and back would show A at once.
                  // Forgetting comes first, while the hook still holds the address being left.
                  verification.forget()
                  choose(choice)
                }}
              />
            )}
            <WatchOnlyBadge accountId={account.id} />
            {state === EAddressState.ForceShow && (
              <Badge badgeType="critical" badgeSize="lg">
                {intl.formatMessage({ id: ETranslations.receive_address_unconfirmed_alert_message })}
              </Badge>
            )}
          </XStack>
          <AddressAlerts account={account} networkId={networkId} />
          {token && <NamesakeContract token={{ ...token, networkId }} />}
          {isRevealed ? (
            <>
              <AddressQRCode address={address} network={network} token={token} />
              <Address address={address} textAlign="center" maxWidth={264} testID="receive-address" />
              {isFresh ? (
                <HyperlinkText
                  translationId={ETranslations.wallet_receive_note_fresh_address}
                  {...noteStyle}
                  onAction={() =>
                    navigation.push(EModalReceiveRoutes.BtcAddresses, {
                      walletId,
                      networkId,
                      accountId: account.id,
                      deriveInfo,
                    })
                  }
                />
              ) : (
                <SizableText {...noteStyle}>
                  {intl.formatMessage(
                    { id: ETranslations.receive_send_asset_warning_message },
                    { network: network?.name ?? '' },
                  )}
                </SizableText>
              )}
            </>
          ) : (
            <HiddenAddress
              address={address}
              isVerifying={state === EAddressState.Verifying}
              onVerify={verify}
              onSkip={skip}
            />
          )}
        </YStack>
      </Page.Body>
      {isRevealed && (
        <Page.Footer
          onConfirmText={intl.formatMessage({ id: ETranslations.global_copy_address })}
          confirmButtonProps={{ icon: 'Copy3Outline' }}
          onConfirm={() => copyText(address)}
        />
      )}
    </Page>
  )
}
