/*
 * Asks the user about a recipient when the check event arrives, and leaves it to answerQuestion to
 * settle the event's promise with the outcome. The event's type picks the tone and the text of the
 * question.
 */
import { useIntl } from 'react-intl'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { answerQuestion } from '@kit/utils/answerQuestion'
import { askQuestion } from '@kit/utils/askQuestion'
import { PreCheckBeforeSendingCancelError } from '@shared/errors'
import { errorHelpers } from '@shared/errors/errorHelpers'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { ETranslations } from '@shared/locale/ETranslations'

/**
 * Keyed by the type in the event. The lookups below have no fallback, so a further type needs an
 * entry here, or reading its tone throws.
 */
const warnings = {
  scam: { tone: 'destructive', description: ETranslations.send_label_scam },
  contract: { tone: 'warning', description: ETranslations.address_input_contract_popover },
} as const

/** Asks whether to send to a recipient that looks wrong. */
export function PrevCheckBeforeSendingContainer() {
  const intl = useIntl()
  useAppEvent(EAppEventBusNames.CheckAddressBeforeSending, ({ promiseId, type }) =>
    answerQuestion({
      promiseId,
      // A function, so the dialog opens when answerQuestion calls it, not while its arguments are
      // put together.
      ask: () =>
        askQuestion({
          tone: warnings[type].tone,
          icon: 'ShieldCheckDoneOutline',
          title: intl.formatMessage({ id: ETranslations.global_warning }),
          description: intl.formatMessage({ id: warnings[type].description }),
          onConfirmText: intl.formatMessage({ id: ETranslations.global_confirm }),
        }),
      refusal: errorHelpers.toPlainErrorObject(new PreCheckBeforeSendingCancelError()),
    }),
  )
  return null
}
