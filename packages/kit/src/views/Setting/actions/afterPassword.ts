import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { EReasonForNeedPassword } from '@shared/enums/password'
import type { ExplainedReason } from '@shared/enums/password'

/** Else whoever holds the unlocked phone could first turn off what keeps them from the wallets. */
export const afterPassword = (
  change: () => Promise<void>,
  reason: ExplainedReason = EReasonForNeedPassword.ChangeProtection,
) =>
  tryWithToast(async () => {
    const { servicePassword } = backgroundApiProxy
    await servicePassword.promptPasswordVerify({ reason })
    await change()
  })
