/*
 * Takes a recovery phrase typed by the user and leads on to its dots. Confirming asks the input
 * for the phrase through its ref, exchanges the phrase for a handle and pushes the next page with
 * that handle. The page itself holds no copy of the words in its state.
 */
import { useRef } from 'react'
import { useIntl } from 'react-intl'
import { Page } from '@components/index'
import { PhaseInputArea, type PhaseInputAreaHandle } from '@kit/components/PhaseInputArea/PhaseInputArea'
import { Tutorials } from '@kit/components/RecoveryPhrase/Tutorials'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useKeepSecret } from '@kit/hooks/useKeepSecret'
import { InvalidMnemonic } from '@shared/errors'
import { errorToastHelpers } from '@shared/errors/errorToastHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalDorvekRoutes, type ModalDorvekParamList } from '@shared/routes'

/** Takes the phrase for a plate. No wallet is made of it. */
export default function ImportRecoveryPhrase() {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation<ModalDorvekParamList>()
  const keepSecret = useKeepSecret()
  const input = useRef<PhaseInputAreaHandle>(null)

  const confirm = async () => {
    try {
      // Waits for the input's own check, which rejects with `InvalidMnemonic` for a bad phrase;
      // the catch below stays silent for that error and passes on any other.
      const phrase = await input.current?.submit()
      // Without a mounted input or a result there is nothing to show, so the user stays here.
      if (!phrase) return
      // The handle has to exist before the push, because the next page reads the words through it.
      // Route params carry the handle alone, never the phrase.
      const mnemonicHandle = keepSecret(phrase.mnemonic)
      navigation.push(EModalDorvekRoutes.BackupDotMap, { mnemonicHandle, title: '' })
    } catch (error) {
      // The input itself says what is wrong with a phrase.
      if (!(error instanceof InvalidMnemonic)) errorToastHelpers.toastIfError(error)
    }
  }
  return (
    <Page>
      <Page.Header title={formatMessage({ id: ETranslations.global_enter_recovery_phrase })} />
      <Page.Body px="$5" pt="$2">
        <PhaseInputArea
          ref={input}
          FooterComponent={
            <Tutorials
              list={[
                {
                  title: formatMessage({ id: ETranslations.faq_recovery_phrase }),
                  description: formatMessage({ id: ETranslations.faq_recovery_phrase_explaination }),
                },
                {
                  title: formatMessage({ id: ETranslations.faq_recovery_phrase_safe_store }),
                  description: formatMessage({ id: ETranslations.faq_recovery_phrase_safe_store_desc }),
                },
              ]}
            />
          }
        />
      </Page.Body>
      <Page.Footer onConfirm={confirm} />
    </Page>
  )
}
