import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { runBatchWithDialog } from '@kit/components/BatchCreateAccount/runBatchWithDialog'
import { withPromptPasswordVerify } from '@kit/provider/lock/withPromptPasswordVerify'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { EReasonForNeedPassword } from '@shared/enums/password'

/** Asks for the password first: the dialog tells how far the accounts are, and what goes wrong with them. */
export const createAccounts = ({
  walletId,
  ...batch
}: { walletId: string } & Parameters<typeof runBatchWithDialog>[0]): Promise<boolean> =>
  tryWithToast(() =>
    withPromptPasswordVerify({
      run: async () => {
        await backgroundApiProxy.servicePassword.promptPasswordVerifyByWallet({
          walletId,
          reason: EReasonForNeedPassword.Default,
        })
        await runBatchWithDialog(batch).catch(() => undefined)
      },
    }),
  )
