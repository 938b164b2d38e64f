/*
 * Tracks whether an address may be shown: at once for accounts without a device, otherwise after
 * the device returns the same address or the user insists. Asking the device moves the state to
 * Verifying and then to Verified, or back to Unverified on a mismatch or an error. The state is
 * stored with the address it belongs to, so a result can't carry over to another one. Callers read
 * isRevealed and need not interpret the states themselves.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Dialog } from '@components/index'
import { useHelpLink } from '@kit/hooks/useHelpLink'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { WALLET_TYPE_HW, WALLET_TYPE_QR } from '@shared/constants/walletTypes'
import { EConfirmOnDeviceType } from '@shared/enums/confirmOnDevice'
import { openUrlExternal } from '@shared/links/openUrl'
import { ETranslations } from '@shared/locale/ETranslations'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { isSameAddress } from '@shared/networks/foldAddressCase'
import type { ReceiveTokenParams } from '@shared/routes'
import { EAddressState } from './EAddressState'

/**
 * Narrows the account to the fields used here, so callers need not supply a complete one.
 */
export type VerifiedAddress = Omit<ReceiveTokenParams, 'account'> & {
  account: Pick<ReceiveTokenParams['account'], 'id' | 'address' | 'indexedAccountId' | 'template'> & {
    addressDetail: Pick<ReceiveTokenParams['account']['addressDetail'], 'receiveAddressPath'>
  }
}

const { Unverified, Verifying, Verified, ForceShow } = EAddressState

/** Lets the device that holds an account's keys prove its address. Other accounts need no proof. */
export function useAddressVerification({
  walletId,
  networkId,
  account,
  deriveType,
  // By now, the account may have come to its next address.
  customReceiveAddressPath = account.addressDetail.receiveAddressPath,
}: VerifiedAddress) {
  const intl = useIntl()
  const helpLink = useHelpLink()
  const { address, indexedAccountId } = account
  // One pair is kept, for the address last acted on, and not a history of addresses.
  const [checked, setChecked] = useState({ address, state: Unverified })
  // A pair for another address counts as Unverified from the very render in which the address
  // changes: with 0xAb stored as Verified, 0xCd starts out hidden without an effect to reset it.
  const state = checked.address === address ? checked.state : Unverified
  const isOffered = accountHelpers.isHwOrQrAccount({ accountId: account.id })

  // Overwrites whatever is stored, as it follows an action on the current address. An answer that
  // comes later has to use finish instead, which leaves the pair alone if it belongs to another
  // address by then.
  const begin = (next: EAddressState) => setChecked({ address, state: next })
  /** Another address may be shown by now, of which this says nothing. */
  const finish = (next: EAddressState) =>
    setChecked((current) => (current.address === address ? { address, state: next } : current))
  // An empty reason is logged as a success; a text is logged as the cause of the failure.
  const log = (failedReason: string) =>
    defaultLogger.transaction.receive.showReceived({
      walletType: accountHelpers.isHwAccount({ accountId: account.id }) ? WALLET_TYPE_HW : WALLET_TYPE_QR,
      isSuccess: !failedReason,
      failedReason,
    })

  const warnOfMismatch = () =>
    Dialog.confirm({
      icon: 'ErrorOutline',
      tone: 'destructive',
      title: intl.formatMessage({ id: ETranslations.feedback_address_mismatch }),
      description: intl.formatMessage({ id: ETranslations.feedback_address_mismatch_desc }),
      onConfirmText: intl.formatMessage({ id: ETranslations.global_contact_us }),
      confirmButtonProps: { variant: 'primary' },
      onConfirm: () => openUrlExternal(helpLink),
    })

  const askDevice = async (): Promise<void> => {
    // Without an address there is nothing to compare, so the device isn't asked and the state
    // stays as it is.
    if (!address) return
    begin(Verifying)
    try {
      const { serviceAccount, serviceNetwork } = backgroundApiProxy
      // Not every page that leads here knows the type.
      const known = deriveType
        ? { deriveType }
        : await serviceNetwork.getDeriveTypeByDBAccount({ networkId, account })
      // Just the first returned address counts. An empty answer becomes an empty text and ends as
      // a mismatch.
      const [shown = ''] = await serviceAccount.verifyHWAccountAddresses({
        walletId,
        networkId,
        indexedAccountId,
        deriveType: known.deriveType,
        confirmOnDevice: EConfirmOnDeviceType.EveryItem,
        customReceiveAddressPath,
      })
      // Compared by the network's own rules, since on some networks the same address may differ in
      // letter case.
      const isMatch = isSameAddress({ networkId, address, other: shown })
      log(isMatch ? '' : intl.formatMessage({ id: ETranslations.feedback_address_mismatch }))
      if (!isMatch) warnOfMismatch()
      finish(isMatch ? Verified : Unverified)
    } catch (error) {
      // Comes before the rethrow so that the page leaves Verifying and the user can try again.
      finish(Unverified)
      log(error instanceof Error ? error.message : String(error))
      // Passed on to tryWithToast, through which verify runs, so that the user learns of the
      // failure.
      throw error
    }
  }

  const skip = () =>
    Dialog.confirm({
      icon: 'ErrorOutline',
      tone: 'warning',
      title: intl.formatMessage({ id: ETranslations.global_receive_address_confirmation }),
      description: intl.formatMessage({ id: ETranslations.global_receive_address_confirmation_desc }),
      onConfirmText: intl.formatMessage({ id: ETranslations.global_receive_address_confirmation_button }),
      confirmButtonProps: { variant: 'secondary' },
      // The address is shown after the user confirms the warning; dismissing it changes nothing.
      // ForceShow stays distinct from Verified so that the page can mark the address as
      // unconfirmed.
      onConfirm: () => begin(ForceShow),
    })

  return {
    state,
    isRevealed: !isOffered || state === Verified || state === ForceShow,
    verify: () => tryWithToast(askDevice),
    skip,
    // Needed when the user leaves an address: the stored pair would otherwise apply again on
    // return to it.
    forget: () => begin(Unverified),
  }
}
