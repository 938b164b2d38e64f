/*
 * Turns a failed attempt with a card into one dialog and the user's next step. The error's code
 * picks a `Message`, which the count of tries left can override; that count also goes into the
 * texts. The message's `retry` then shapes the tone and the buttons, and is the answer if the user
 * confirms.
 */
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { askAboutCard } from './askAboutCard'
import { CardErrors } from './CardErrors'
import type { CardResult } from './cardTypes'

type Message = {
  title: ETranslations
  description: ETranslations
  /** What the next try needs. Without it, there is no use in one. */
  retry?: 'card' | 'pin'
}

const failed: Message = {
  title: ETranslations.lyska_failed,
  description: ETranslations.lyska_failed_desc,
  retry: 'card',
}
/**
 * Compared by identity further down: a copy with the same texts would lose the destructive tone.
 */
const lastTry: Message = {
  title: ETranslations.lyska_last_try,
  description: ETranslations.lyska_last_try_desc,
  retry: 'pin',
}
/**
 * A code without an entry falls back on `failed`, which offers another try with the card.
 */
const messages: Partial<Record<CardErrors, Message>> = {
  [CardErrors.InterruptError]: {
    title: ETranslations.lyska_interrupted,
    description: ETranslations.lyska_interrupted_desc,
    retry: 'card',
  },
  [CardErrors.DeviceMismatch]: {
    title: ETranslations.lyska_other_card,
    description: ETranslations.lyska_other_card_desc,
    retry: 'card',
  },
  [CardErrors.PasswordWrong]: {
    title: ETranslations.lyska_wrong_pin,
    description: ETranslations.lyska_wrong_pin_desc,
    retry: 'pin',
  },
  [CardErrors.CardLock]: lastTry,
  [CardErrors.UpperErrorAutoReset]: {
    title: ETranslations.lyska_erased,
    description: ETranslations.lyska_erased_desc,
  },
  [CardErrors.InitializedError]: {
    title: ETranslations.lyska_holds_backup,
    description: ETranslations.lyska_holds_backup_desc,
  },
  [CardErrors.NotInitializedError]: {
    title: ETranslations.lyska_empty,
    description: ETranslations.lyska_empty_desc,
  },
}

/** Says what went wrong with a card. Answers what the user wants to try again with, if anything. */
export async function askAfterCardError({ error, cardInfo }: CardResult): Promise<Message['retry']> {
  if (!error || error.code === CardErrors.UserCancel) return undefined
  // An unknown count becomes 0, which isn't 1, so a wrong PIN then keeps its ordinary message.
  const triesLeft = cardInfo?.triesLeft ?? 0
  const isWrongPin = error.code === CardErrors.PasswordWrong
  // A wrong PIN with 3 tries left shows `lyska_wrong_pin` with count 3; with 1 left, `lastTry`
  // takes its place.
  const message = isWrongPin && triesLeft === 1 ? lastTry : (messages[error.code] ?? failed)
  const format = (id: ETranslations) => appLocale.intl.formatMessage({ id }, { count: triesLeft })
  const isConfirmed = await askAboutCard({
    tone: message === lastTry || !message.retry ? 'destructive' : 'warning',
    title: format(message.title),
    description: format(message.description),
    showCancelButton: message.retry !== undefined,
    onConfirmText: format(
      {
        card: ETranslations.global_retry,
        pin: ETranslations.lyska_enter_pin,
        none: ETranslations.global_got_it,
      }[message.retry ?? 'none'],
    ),
  })
  // Confirming a message without `retry` gives undefined too, so acknowledging it starts nothing
  // new.
  return isConfirmed ? message.retry : undefined
}
