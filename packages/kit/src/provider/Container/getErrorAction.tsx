import { Button, useClipboard } from '@components/index'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ErrorDetails } from '@shared/errors/readErrorDetails'

function CopyDetails({ text }: { text: string }) {
  const { copyText } = useClipboard()
  return (
    <Button size="small" onPress={() => copyText(text)}>
      {appLocale.intl.formatMessage({ id: ETranslations.feedback_copy_details })}
    </Button>
  )
}

/** Lets the user tell support what went wrong, where there is more to tell than the notice says. */
export function getErrorAction({ errorCode, requestId, diagnosticText }: ErrorDetails) {
  if (!requestId && !diagnosticText) return undefined
  return <CopyDetails text={[errorCode, requestId, diagnosticText].filter(Boolean).join('\n')} />
}
