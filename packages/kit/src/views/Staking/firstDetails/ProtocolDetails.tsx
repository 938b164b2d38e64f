/*
 * Lays out an older provider record as one column: the caller's children, profit facts, risk
 * control, provider facts, then risks and questions. listProfitFacts and listProviderFacts turn
 * the record into labelled values for FactsSection to draw. Fact and question sections without
 * content vanish by themselves, while the dividers stay.
 */
import type { ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { Button, Divider, SizableText, XStack, YStack } from '@components/index'
import { useCurrencySymbol } from '@kit/hooks/useCurrencySymbol'
import { EarnQuestions } from '@kit/views/Earn/components/EarnQuestions'
import { ETranslations } from '@shared/locale/ETranslations'
import type { EarnQuestion } from '@shared/types/earn'
import type { StakeProtocolDetails } from '@shared/types/earnFirstDetails'
import { FactsSection } from './FactsSection'
import { findProviderRole } from '../helpers/findProviderRole'
import { listProfitFacts, listProviderFacts } from './listFacts'
import { showAutoRiskControlDialog } from './showAutoRiskControlDialog'

/**
 * Takes no data of its own: the texts are translations, and hasRiskControl on the provider decides
 * whether it is drawn at all.
 */
function ProtectionSection() {
  const { formatMessage } = useIntl()
  const title = formatMessage({ id: ETranslations.earn_auto_risk_control })
  const open = () =>
    showAutoRiskControlDialog({ title, confirmText: formatMessage({ id: ETranslations.global_got_it }) })
  return (
    <XStack alignItems="center" justifyContent="space-between" gap="$3">
      <SizableText size="$bodyLgMedium" flex={1}>
        {title}
      </SizableText>
      <Button size="small" variant="tertiary" onPress={open}>
        {formatMessage({ id: ETranslations.global_learn_more })}
      </Button>
    </XStack>
  )
}

/**
 * The title is a message id, which lets one component serve both risks and questions. With a
 * missing or empty list the heading goes too.
 */
function QuestionsSection({ title, questions = [] }: { title: ETranslations; questions?: EarnQuestion[] }) {
  const { formatMessage } = useIntl()
  return (
    questions.length > 0 && (
      <YStack gap="$2">
        <SizableText role="heading" aria-level={2} size="$headingLg">
          {formatMessage({ id: title })}
        </SizableText>
        <EarnQuestions questions={questions} />
      </YStack>
    )
  )
}

type ProtocolDetailsProps = {
  details: StakeProtocolDetails | undefined
  /** Comes first. */
  children?: ReactNode
}

/** What the older records tell of a provider. The app itself words and formats it. */
export function ProtocolDetails({ details, children }: ProtocolDetailsProps) {
  // Called before the early return, since a hook must run on every render.
  const currency = useCurrencySymbol()
  // Without details the children are not drawn either.
  if (!details) return null
  // A missing provider is looked up under an empty name, and the label found is used only for the
  // provider facts.
  const roleLabel = findProviderRole(details.provider?.name ?? '')
  return (
    <YStack gap="$5">
      {children}
      <FactsSection facts={listProfitFacts(details)} />
      <Divider />
      {details.provider?.hasRiskControl && <ProtectionSection />}
      <FactsSection facts={listProviderFacts({ details, currency, roleLabel })} />
      <Divider />
      <QuestionsSection title={ETranslations.earn_risks} questions={details.risks} />
      <QuestionsSection title={ETranslations.earn_questions} questions={details.questions} />
    </YStack>
  )
}
