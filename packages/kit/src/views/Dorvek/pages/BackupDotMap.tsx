/*
 * Shows a recovery phrase as the dots to mark on a plate, or says that this phrase has none. The
 * route brings a handle instead of the words, which are read through it twice: once to test
 * whether dots exist, and again when `CoveredPhrase` asks for them. The sample plate serves as the
 * cover, so nothing of the real phrase is drawn there.
 */
import { useIntl } from 'react-intl'
import { Empty, Page, SizableText } from '@components/index'
import { DotMap } from '@kit/components/DotMap/DotMap'
import { DotMapBase } from '@kit/components/DotMap/DotMapBase'
import { mnemonicToDotMapValues } from '@kit/components/DotMap/mnemonicToDotMapValues'
import { CoveredPhrase } from '@kit/components/RecoveryPhrase/CoveredPhrase'
import { readPhraseWords } from '@kit/components/RecoveryPhrase/readPhraseWords'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { useCloseWhenLeft } from '@kit/hooks/useCloseWhenLeft'
import { useCloseWithoutSecret } from '@kit/hooks/useCloseWithoutSecret'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { useRecoveryPhraseProtected } from '@kit/hooks/useRecoveryPhraseProtected'
import { ETranslations } from '@shared/locale/ETranslations'
import type { EModalDorvekRoutes, ModalDorvekParamList, SecretHandle } from '@shared/routes'
import { samplePlate } from '../samplePlate'

/** TON's own phrases use the same words by other rules. */
async function hasDots(handle: SecretHandle): Promise<boolean> {
  // Trying the conversion is the test: no rows and a thrown error both count as no dots, and a
  // failure to read the words ends here too.
  try {
    return mnemonicToDotMapValues((await readPhraseWords(handle)).join(' ')).length > 0
  } catch {
    return false
  }
}

/** The plate as the user is to mark it. */
export default function BackupDotMap() {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation<ModalDorvekParamList>()
  const { params } = useAppRoute<ModalDorvekParamList, EModalDorvekRoutes.BackupDotMap>()
  // The title may be empty; `||` in the header then falls back to the general one, which `??`
  // would not do.
  const { mnemonicHandle, title } = params
  useCloseWithoutSecret(mnemonicHandle)
  useCloseWhenLeft()
  useRecoveryPhraseProtected()
  // Undefined until the test has answered. The page therefore compares with `false` before it says
  // that dots are impossible; a plain `!isPossible` would show that message while the words are
  // still being read.
  const { result: isPossible } = usePromiseResult(() => hasDots(mnemonicHandle), [mnemonicHandle])
  return (
    <Page scrollEnabled>
      <Page.Header title={title || formatMessage({ id: ETranslations.dorvek_title })} />
      <Page.Body px="$5" pt="$2" pb="$6" gap="$6">
        {isPossible === false && (
          <Empty
            flex={1}
            icon="DotGridOutline"
            title={formatMessage({ id: ETranslations.dorvek_impossible })}
            description={formatMessage({ id: ETranslations.dorvek_impossible_desc })}
          />
        )}
        {isPossible && (
          <>
            <SizableText size="$bodyLg" color="$textSubdued">
              {formatMessage({ id: ETranslations.dorvek_mark_dots })}
            </SizableText>
            <CoveredPhrase
              label={formatMessage({ id: ETranslations.dorvek_title })}
              readWords={() => readPhraseWords(mnemonicHandle)}
              renderWords={(words) => <DotMap mnemonic={words.join(' ')} />}
              cover={<DotMapBase items={samplePlate} />}
            />
          </>
        )}
      </Page.Body>
      <Page.Footer
        onConfirmText={formatMessage({ id: ETranslations.global_done })}
        onConfirm={() => navigation.popStack()}
      />
    </Page>
  )
}
