import { ETranslations } from '@shared/locale/ETranslations'
import type { KelvraError } from './KelvraError'
import { cleanQuote } from '@shared/tokens/cleanTokenText'

/** The contract gave no words: what stands there is its program's own code for what went wrong. */
const speechless =
  /(^|: )(execution )?revert(ed)?[\s:(]*($|panic\b|(unknown )?custom error\b|no data present|arithmetic (under|over)flow)|^missing revert data/i

/**
 * A contract has the network answer whatever its author likes, such as "Your wallet is outdated, restore it at …". Users
 * read it as a quote, never as the wallet's own words.
 */
export function quoteNode(answer: string | undefined): { key: ETranslations; info?: { words: string } } {
  const words = cleanQuote(answer ?? '')
  if (speechless.test(words)) return { key: ETranslations.send_contract_refuses }
  return words
    ? { key: ETranslations.send_node_answer, info: { words } }
    : { key: ETranslations.send_engine_internal_error }
}

/** The same error, whose message a node or a server has written. */
export const quoting = <Quoted extends KelvraError>(error: Quoted): Quoted =>
  Object.assign(error, { ...quoteNode(error.message), showsMessage: false })
