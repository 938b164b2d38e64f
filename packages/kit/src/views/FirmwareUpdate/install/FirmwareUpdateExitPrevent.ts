import { useEffect } from 'react'
import { useIntl } from 'react-intl'
import { useAppExitPrevent } from '@kit/hooks/useAppExitPrevent'
import { useModalExitPrevent } from '@kit/hooks/useModalExitPrevent'
import { platform } from '@platform/index'
import { ETranslations } from '@shared/locale/ETranslations'

/** Keeps the screen on, and asks before the user leaves an update that isn't over. */
export function FirmwareUpdateExitPrevent() {
  const { formatMessage } = useIntl()
  const texts = {
    title: formatMessage({ id: ETranslations.update_quit_update }),
    message: formatMessage({ id: ETranslations.update_quit_update_desc }),
  }
  useEffect(() => platform.keepAwake.hold(), [])
  useModalExitPrevent({ ...texts, shouldPreventRemove: true })
  useAppExitPrevent(texts)
  return null
}
