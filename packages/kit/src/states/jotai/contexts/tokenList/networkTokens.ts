import { atom, type Getter, type Setter } from 'jotai'
import { wait } from '@shared/helpers/timingHelpers'
import * as atoms from './atoms'
import { buildTokenLists, type NetworkTokens } from './buildTokenLists'
import { keepEqualValues } from './keepEqualValues'

/** By account and network. */
type Answers = Record<string, NetworkTokens>
type Batch = { answers: Answers; written: Promise<void>; complete: () => void }
type OwnedTokens = NetworkTokens & { accountId: string; networkId: string }
type Answer = OwnedTokens & {
  /** No other answer is awaited. */
  isLast?: boolean
}

const keyOf = ({ accountId, networkId }: Pick<OwnedTokens, 'accountId' | 'networkId'>) =>
  `${accountId}_${networkId}`

/** So long the first answer waits for others. */
const BATCH_MS = 100

const answersAtom = atom<Answers>({})
const batchAtom = atom<Batch | undefined>(undefined)

/** One write of all lists, and one notice to those who show them. */
const showAnswersAtom = atom(null, (get, set, answers: Answers) => {
  set(answersAtom, answers)
  const lists = buildTokenLists(Object.values(answers))
  const { keys, tokens, smallBalanceTokens, riskyTokens, riskyMap } = lists
  const map = keepEqualValues({ previous: get(atoms.tokenListMapAtom()), next: lists.map })
  const aggregateMap = keepEqualValues({
    previous: get(atoms.aggregateTokensMapAtom()),
    next: lists.aggregateMap,
  })
  set(atoms.tokenListMapAtom(), map)
  set(atoms.tokenListAtom(), { tokens, keys })
  set(atoms.smallBalanceTokenListMapAtom(), map)
  set(atoms.smallBalanceTokenListAtom(), { smallBalanceTokens, keys })
  set(atoms.smallBalanceTokensFiatValueAtom(), lists.smallBalanceFiatValue)
  set(atoms.riskyTokenListMapAtom(), riskyMap)
  set(atoms.riskyTokenListAtom(), { riskyTokens, keys })
  set(atoms.allTokenListMapAtom(), { ...map, ...riskyMap })
  set(atoms.allTokenListAtom(), { tokens: [...tokens, ...smallBalanceTokens, ...riskyTokens], keys })
  set(atoms.aggregateTokensMapAtom(), aggregateMap)
  set(atoms.aggregateTokensListMapAtom(), lists.aggregateListMap)
})

async function showBatch(
  get: Getter,
  set: Setter,
  { answers, isComplete }: { answers: Answers; isComplete: Promise<void> },
): Promise<void> {
  await Promise.race([wait(BATCH_MS), isComplete])
  // Another account may be shown by now.
  if (get(batchAtom)?.answers !== answers) return
  set(batchAtom, undefined)
  set(showAnswersAtom, { ...get(answersAtom), ...answers })
}

/**
 * Shows what an account has on a network, in place of what it had there. Answers that come close together are shown
 * together. Resolves when the lists have it.
 */
export function refreshNetworkTokens(
  get: Getter,
  set: Setter,
  { accountId, networkId, isLast, ...answer }: Answer,
): Promise<void> {
  const key = keyOf({ accountId, networkId })
  const batch = get(batchAtom) ?? beginBatch(get, set)
  batch.answers[key] = answer
  if (isLast) batch.complete()
  return batch.written
}

function beginBatch(get: Getter, set: Setter): Batch {
  const answers: Answers = {}
  let complete = () => {}
  const isComplete = new Promise<void>((resolve) => (complete = resolve))
  const batch = { answers, complete, written: showBatch(get, set, { answers, isComplete }) }
  set(batchAtom, batch)
  return batch
}

/** Shows what is known already, at once and in place of all lists and of what is still to be shown. */
export function replaceNetworkTokens(_get: Getter, set: Setter, known: OwnedTokens[]): void {
  set(batchAtom, undefined)
  set(
    showAnswersAtom,
    Object.fromEntries(
      known.map(({ accountId, networkId, ...answer }) => [keyOf({ accountId, networkId }), answer]),
    ),
  )
}

/** For another account. */
export function clearNetworkTokens(get: Getter, set: Setter): void {
  replaceNetworkTokens(get, set, [])
}
