/*
 * Takes a recovery phrase or a private key and passes it on as a handle. Both tabs share one
 * confirm button, and handleConfirm picks the path and looks after loading and errors. A phrase is
 * checked by its input area, may need a question about its kind, and goes to the wallet setup. A
 * private key is cleaned, encoded and matched against networks before the page that selects one.
 */
import { useRef, useState } from 'react'
import { useIntl } from 'react-intl'
import { useWindowDimensions } from 'react-native'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import {
  Button,
  Keyboard,
  lowWindow,
  SegmentControl,
  SizableText,
  Stack,
  useIsKeyboardShown,
} from '@components/index'
import { OnboardingLayout } from '@kit/components/OnboardingLayout/OnboardingLayout'
import { PhaseInputArea, type PhaseInputAreaHandle } from '@kit/components/PhaseInputArea/PhaseInputArea'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { useKeepSecret } from '@kit/hooks/useKeepSecret'
import { EMnemonicType } from '@shared/enums/mnemonicType'
import { InvalidMnemonic } from '@shared/errors'
import { errorToastHelpers } from '@shared/errors/errorToastHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import {
  EOnboardingPagesV2,
  EOnboardingV2ImportPhraseOrPrivateKeyTab,
  type OnboardingPagesV2ParamList,
} from '@shared/routes'
import { askPhraseOrigin } from '../components/askPhraseOrigin'
import { cleanPrivateKey } from '../components/cleanPrivateKey'
import { PrivateKeyInput } from '../components/PrivateKeyInput'
import { showTonMnemonicDialog } from '../components/showTonMnemonicDialog'

const { Phrase, PrivateKey } = EOnboardingV2ImportPhraseOrPrivateKeyTab

export default function ImportPhraseOrPrivateKey() {
  const intl = useIntl()
  const navigation = useAppNavigation<OnboardingPagesV2ParamList>()
  const { params } = useAppRoute<OnboardingPagesV2ParamList, EOnboardingPagesV2.ImportPhraseOrPrivateKey>()
  // The param counts for the first render only; afterwards the tab belongs to the user. Without
  // params the phrase comes first.
  const [tab, setTab] = useState(params?.defaultTab ?? Phrase)
  // The key as it was typed. It is cleaned on confirming and not while typing, so the field
  // doesn't change under the user's hands.
  const [privateKey, setPrivateKey] = useState('')
  const [isLoading, setIsLoading] = useState(false)
  // The words live inside the input area, and submit is the way to get them. That is why the area
  // is hidden and not unmounted on the other tab.
  const phraseInput = useRef<PhaseInputAreaHandle>(null)
  const keepSecret = useKeepSecret()
  const isKeyboardShown = useIsKeyboardShown()
  // Matters only while the keyboard is shown: on a window below this height the tabs then make
  // room, on a higher one they stay.
  const isLow = useWindowDimensions().height < lowWindow

  const importPhrase = async () => {
    const phrase = await phraseInput.current?.submit()
    // Ends quietly when the input area isn't mounted or submit gives no phrase. An invalid phrase
    // that throws ends up in handleConfirm instead.
    if (!phrase) return
    const { mnemonic, mnemonicType, isBothKinds } = phrase
    // Called without an argument it keeps the detected type; the answer about the origin replaces
    // it. The phrase is kept under a handle only when this runs, so opening a dialog alone leaves
    // no handle behind.
    const setUp = (chosenType = mnemonicType) =>
      navigation.push(EOnboardingPagesV2.FinalizeWalletSetup, {
        mnemonicHandle: keepSecret(mnemonic),
        mnemonicType: chosenType,
        isWalletBackedUp: true,
      })
    // Has to come first: a phrase of both kinds also carries a mnemonicType, which would otherwise
    // decide without asking. The dialogs aren't awaited, so the button stops loading while one is
    // still open.
    if (isBothKinds) askPhraseOrigin({ onAnswer: setUp })
    else if (mnemonicType === EMnemonicType.TON) showTonMnemonicDialog({ onConfirm: () => setUp() })
    else setUp()
  }
  const importPrivateKey = async () => {
    const { serviceNetwork, servicePassword } = backgroundApiProxy
    // Cleaning has to come before encoding, as it works on the typed characters: "0xab12", a line
    // break and "cd34" become "0xab12cd34". From here on the encoded text is used, both for the
    // detection and for the handle.
    const input = await servicePassword.encodeSensitiveText({ text: cleanPrivateKey(privateKey) })
    const { detectedNetworks } = await serviceNetwork.detectNetworksByPrivateKey({ privateKey: input })
    navigation.push(EOnboardingPagesV2.SelectPrivateKeyNetwork, {
      importType: 'privateKey',
      inputHandle: keepSecret(input),
      detectedNetworks,
    })
    // Comes last, so a failed detection leaves the key in the field to be corrected, while going
    // back after a success finds it empty.
    setPrivateKey('')
  }
  const handleConfirm = async () => {
    setIsLoading(true)
    try {
      // The await inside the try is needed: without it a rejected import would pass the catch, and
      // loading would end at once.
      await (tab === Phrase ? importPhrase() : importPrivateKey())
    } catch (error) {
      // The input itself says what is wrong with a phrase.
      if (!(error instanceof InvalidMnemonic)) errorToastHelpers.toastIfError(error)
    } finally {
      // Also reached after a failure or an early return, so that the button can be pressed again.
      setIsLoading(false)
    }
  }

  return (
    <OnboardingLayout>
      <OnboardingLayout.Header title={intl.formatMessage({ id: ETranslations.global_import_wallet })} />
      <OnboardingLayout.Body
        scrollEnabled={false}
        footer={
          // On a small phone the keyboard leaves room for the words only.
          tab === Phrase && isKeyboardShown ? undefined : (
            <Button
              variant="primary"
              size="large"
              loading={isLoading}
              disabled={tab === PrivateKey && !privateKey}
              onPress={handleConfirm}
            >
              {intl.formatMessage({ id: ETranslations.global_confirm })}
            </Button>
          )
        }
      >
        <SegmentControl
          fullWidth
          // The names are long in some languages, and not equally.
          segmentControlItemStyleProps={{ flexBasis: 'auto' }}
          mb="$3"
          display={isKeyboardShown && isLow ? 'none' : undefined}
          value={tab}
          onChange={setTab}
          options={[
            { value: Phrase, label: intl.formatMessage({ id: ETranslations.onboarding_import_tab_phrase }) },
            {
              value: PrivateKey,
              label: intl.formatMessage({ id: ETranslations.onboarding_import_tab_private_key }),
            },
          ]}
        />
        {/* Stays, and with it the words that were entered. */}
        <Stack flex={1} display={tab === Phrase ? 'flex' : 'none'}>
          <PhaseInputArea
            ref={phraseInput}
            FooterComponent={
              <SizableText mt="$3" color="$textSubdued">
                {intl.formatMessage({ id: ETranslations.onboarding_phrase_first_account })}
              </SizableText>
            }
          />
        </Stack>
        {tab === PrivateKey && (
          <Keyboard.AwareScrollView
            contentContainerStyle={{ padding: 2 }}
            keyboardShouldPersistTaps="handled"
          >
            <PrivateKeyInput value={privateKey} onChangeText={setPrivateKey} />
            <SizableText mt="$3" color="$textSubdued">
              {intl.formatMessage({ id: ETranslations.onboarding_private_key_keep })}
            </SizableText>
          </Keyboard.AwareScrollView>
        )}
      </OnboardingLayout.Body>
    </OnboardingLayout>
  )
}
