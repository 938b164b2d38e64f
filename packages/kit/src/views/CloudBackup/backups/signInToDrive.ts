import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Toast } from '@components/index'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { refreshBackupList } from './refreshBackupList'

export async function signInToDrive(): Promise<void> {
  await tryWithToast(async () => {
    if (!(await backgroundApiProxy.serviceCloudBackupV2.loginCloudIfNeed())) return
    Toast.success({ title: appLocale.intl.formatMessage({ id: ETranslations.signed_in_feedback }) })
    await refreshBackupList()
  })
}
