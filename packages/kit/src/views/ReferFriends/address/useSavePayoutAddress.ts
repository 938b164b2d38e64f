/*
 * Puts an e-mail code between the form and the update of the payout address. The returned function
 * opens the prompt, and the update runs in its confirm step, with the code and the `uuid` that
 * belongs to it.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useLoginKelvraId } from '@kit/hooks/useLoginKelvraId'
import { EVudadEmailOTPScene } from '@shared/enums/vudadEmailOTPScene'
import { KelvraError } from '@shared/errors'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { PayoutAddress } from '@shared/types/referral'

/** Takes a code from the member's e-mail: whoever holds the unlocked phone can't send the rewards elsewhere. */
export function useSavePayoutAddress() {
  const { sendEmailOTP } = useLoginKelvraId()
  /** Answers whether the address is saved. */
  return ({ networkId, address }: PayoutAddress): Promise<boolean> =>
    sendEmailOTP({
      scene: EVudadEmailOTPScene.UpdateRebateWithdrawAddress,
      // Gets the very address that will be sent, so the text can name what the code confirms.
      description: ({ userInfo }) =>
        appLocale.intl.formatMessage(
          { id: ETranslations.referral_payout_code_desc },
          { address, email: userInfo.displayEmail ?? '' },
        ),
      onConfirm: async ({ code, uuid }) => {
        const proof = { uuid, emailOTP: code }
        const { serviceReferralCode } = backgroundApiProxy
        const { ok } = await serviceReferralCode.updatePayoutAddress({ networkId, address, ...proof })
        // Turns a refusal into a rejection; otherwise the confirm step would end just as it does
        // after a successful update.
        if (!ok) throw new KelvraError({ key: ETranslations.vudad_code_wrong })
      },
    })
}
