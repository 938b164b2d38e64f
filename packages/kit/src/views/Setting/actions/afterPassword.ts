import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { EReasonForNeedPassword } from '@shared/enums/password'

/** Else whoever holds the unlocked phone could first turn off what keeps them from the wallets. */
export const afterPassword = (change: () => Promise<void>) =>
  tryWithToast(async () => {
    const { servicePassword } = backgroundApiProxy
    await servicePassword.promptPasswordVerify({ reason: EReasonForNeedPassword.Security })
    await change()
  })
