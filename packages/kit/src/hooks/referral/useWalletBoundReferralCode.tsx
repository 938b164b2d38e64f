/*
 * Lets the user bind a wallet to a friend's code through a dialog, and tells whether a wallet
 * still lacks one. `offerBinding` gathers the wallets that can be bound, shows the form and passes
 * the choice to `bindWallet`; with no such wallet it offers to create one. The dialog stays open
 * after a failure, and the promise settles only when it closes.
 */
import { useMemo } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Dialog, Input, Select, Toast, useInPageDialog } from '@components/index'
import { WalletAvatar } from '@kit/components/WalletAvatar/WalletAvatar'
import { isCancelledByUser } from '@kit/utils/isCancelledByUser'
import { getErrorText } from '@shared/errors/getErrorText'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { useToOnBoardingPage } from '../useToOnBoardingPage'
import { bindWallet } from './bindWallet'
import { useGetReferralCodeWalletInfo, type ReferralCodeWalletInfo } from './useGetReferralCodeWalletInfo'

type InviteCodeProps = { wallets: ReferralCodeWalletInfo[]; walletId: string; inviteCode?: string }

/** Asks for a friend's code and the wallet that it's for. */
export function InviteCode({ wallets, walletId, inviteCode = '' }: InviteCodeProps) {
  const { formatMessage } = useIntl()
  const walletTitle = formatMessage({ id: ETranslations.global_wallet })
  return (
    <Dialog.Form formProps={{ defaultValues: { inviteCode, walletId } }}>
      <Dialog.FormField
        name="inviteCode"
        label={formatMessage({ id: ETranslations.referral_invite_code })}
        rules={{ validate: (value) => String(value).trim() !== '' }}
      >
        <Input
          size="large"
          autoFocus={!inviteCode}
          autoCapitalize="characters"
          autoCorrect={false}
          autoComplete="off"
          maxLength={32}
        />
      </Dialog.FormField>
      <Dialog.FormField name="walletId" label={walletTitle}>
        <Select
          title={walletTitle}
          items={wallets.map(({ wallet }) => ({
            label: wallet.name,
            value: wallet.id,
            leading: <WalletAvatar wallet={wallet} size="$6" />,
          }))}
        />
      </Dialog.FormField>
    </Dialog.Form>
  )
}

type Offer = {
  /** Chosen at first. */
  walletId?: string
  /**
   * Filled into the form, or stored for later when a wallet has to be created first.
   */
  inviteCode?: string
  /** The others can't be chosen. */
  isOnlyWallet?: boolean
}

/** Has a friend's code count for a wallet. */
export function useWalletBoundReferralCode({ entry }: { entry: 'modal' | 'tab' }) {
  const dialog = useInPageDialog()
  const getReferralCodeWalletInfo = useGetReferralCodeWalletInfo()
  const toOnBoardingPage = useToOnBoardingPage()

  // Keeps both functions the same between renders as long as the dependencies are.
  return useMemo(() => {
    const { serviceAccount, serviceReferralCode, simpleDb } = backgroundApiProxy

    /** Answers whether the wallet has no code yet. */
    const getReferralCodeBondStatus = async ({ walletId }: { walletId?: string }): Promise<boolean> => {
      const info = await getReferralCodeWalletInfo(walletId)
      // False therefore means either that the wallet can't be bound or that it already is; callers
      // get no hint which.
      if (!info) return false
      const { address, networkId, pubkey } = info
      const isBound = await serviceReferralCode.checkWalletIsBoundReferralCode({ address, networkId })
      if (isBound) {
        // Bound on another device.
        const referralCodeInfo = { walletId: info.walletId, address, networkId, pubkey, isBound }
        // Stored without an invite code, since the server's answer only tells that there is one.
        await simpleDb.referralCode.setWalletReferralCode({ walletId: info.walletId, referralCodeInfo })
      }
      return !isBound
    }

    const listWallets = async ({ walletId, isOnlyWallet }: Offer): Promise<ReferralCodeWalletInfo[]> => {
      // For a single wallet the full list isn't fetched.
      const { wallets } = isOnlyWallet ? { wallets: [] } : await serviceAccount.getAllWallets()
      const usable = wallets.filter(({ isTemp, isMocked }) => !isTemp && !isMocked)
      const ids = isOnlyWallet ? [walletId] : usable.map(({ id }) => id)
      // The order of the ids is kept, so the first entry is the first wallet that can be bound. A
      // lookup that fails gives null instead of rejecting, so one wallet can't spoil the list for
      // the others.
      return (await Promise.all(ids.map(getReferralCodeWalletInfo))).filter((info) => info !== null)
    }

    /** The code waits until there is a wallet that can be bound. */
    const createWallet = async (inviteCode?: string) => {
      await toOnBoardingPage()
      if (inviteCode) await simpleDb.referralCode.setInvitation(inviteCode)
    }

    /** Answers whether the user has bound a wallet. */
    const offerBinding = async (offer: Offer = {}): Promise<boolean> => {
      // Read at each call, so a change of language doesn't need new functions.
      const { formatMessage } = appLocale.intl
      const wallets = await listWallets(offer)
      const title = formatMessage({ id: ETranslations.referral_bind_title })
      // The wanted wallet may be absent, for instance because it can't be bound; then the first in
      // the list is preselected.
      const first = wallets.find(({ walletId }) => walletId === offer.walletId) ?? wallets[0]
      if (!first) {
        dialog.show({
          title,
          description: formatMessage({ id: ETranslations.referral_bind_unsupported }),
          onConfirmText: formatMessage({ id: ETranslations.global_create_wallet }),
          onConfirm: () => void createWallet(offer.inviteCode),
        })
        // Answers at once, without waiting for the dialog or for a wallet to be created.
        return false
      }
      // Logged only when there is a wallet to offer, not for the dialog above.
      defaultLogger.referral.page.offerBinding(entry)
      // Settles in `onClose`, so closing without a binding answers false, and a failed attempt
      // leaves it pending while the user tries again.
      return new Promise((resolve) => {
        let isBound = false
        dialog.show({
          title,
          description: formatMessage({ id: ETranslations.referral_bind_desc }),
          renderContent: (
            <InviteCode wallets={wallets} walletId={first.walletId} inviteCode={offer.inviteCode} />
          ),
          onConfirmText: formatMessage({ id: ETranslations.referral_bind_wallet }),
          onConfirm: async ({ getForm, preventClose }) => {
            const form = getForm()
            // Trimmed here as well, because validation only tests the trimmed value and doesn't
            // change the field.
            const code = String(form?.getValues('inviteCode')).trim()
            const wallet = wallets.find(({ walletId }) => walletId === form?.getValues('walletId')) ?? first
            try {
              await bindWallet({ wallet, inviteCode: code })
              // Set only after `bindWallet` has resolved, and before the dialog closes, because
              // `onClose` reads it.
              isBound = true
              Toast.success({ title: formatMessage({ id: ETranslations.referral_bound }, { code }) })
            } catch (error) {
              // Keeps the form with its input, so the code can be corrected. A cancelled signature
              // also leaves it open, but without an error at the field.
              preventClose()
              if (!isCancelledByUser(error)) form?.setError('inviteCode', { message: getErrorText(error) })
            }
          },
          onClose: () => resolve(isBound),
        })
      })
    }
    return { getReferralCodeBondStatus, offerBinding }
  }, [dialog, entry, getReferralCodeWalletInfo, toOnBoardingPage])
}
