import { useRef, useState, type DependencyList } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { MarketSeen } from '@background/dbs/simple/entities/SimpleDbEntityMarketSeen'
import { useSettingsPersistAtom } from '@background/states/atoms'
import { useFocusedTab, useNetInfo, useTabNameContext } from '@components/index'
import { useIsLate } from '@kit/hooks/useIsLate'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { ANSWER_PATIENCE_MS } from '@shared/constants/polling'
import { debounce } from '@shared/helpers/debounce'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'

const { marketSeen } = backgroundApiProxy.simpleDb

/** Prices change with nearly every answer, and whoever starts the app gets new ones at once. */
const keepPauseMs = getTimeDurationMs({ minute: 1 })

/** Whoever scrolls on doesn't read them yet. */
const scrollRestMs = 300

type Answer<Figures> = { question: string; figures?: Figures; hasFailed: boolean }

type FiguresRequest<Figures> = {
  /** Names what is asked for: figures of something else are dropped. */
  subject: string
  /** Changes of the request, beside its subject, for which the figures so far stay in sight. */
  details: DependencyList
  refreshSeconds: number
  load: (earlier: Figures | undefined) => Promise<Figures>
  /** Which of the figures that the market showed last are these. */
  readSeen: (seen: MarketSeen) => { question: string; figures: Figures } | undefined
  /** Missing for figures that the next start doesn't begin with. */
  describeSeen?: (seen: { question: string; figures: Figures }) => MarketSeen
}

/** The market's figures, asked for again and again. They change in place, and outlive an answer that fails. */
export function useFigures<Figures>({
  subject,
  details,
  refreshSeconds,
  load,
  readSeen,
  describeSeen,
}: FiguresRequest<Figures>) {
  const [{ currencyInfo }] = useSettingsPersistAtom()
  const { isInternetReachable } = useNetInfo()
  const isShown = useFocusedTab() === useTabNameContext()
  // Amounts in one currency never stand under the sign of another.
  const question = `${currencyInfo.id} ${subject}`

  const newest = useRef<{ call: number; last?: Answer<Figures> }>({ call: 0 })
  const kept = useRef<{ question: string; at: number; text: string }>(undefined)

  const keep = (figures: Figures) => {
    const { current } = kept
    const at = performance.now()
    if (!describeSeen || (current?.question === question && at - current.at < keepPauseMs)) return
    const described = describeSeen({ question, figures })
    const text = JSON.stringify(described)
    kept.current = { question, at, text }
    // They are only shown again.
    if (text !== current?.text) marketSeen.keepSeen(described).catch(() => undefined)
  }

  const ask = async (): Promise<Answer<Figures>> => {
    const { current } = newest
    // What nobody sees is asked for once, and again when somebody does.
    if (!isShown && current.last?.question === question) return current.last
    const call = ++current.call
    const earlier = current.last?.question === question ? current.last.figures : undefined
    try {
      const answer = { question, figures: await load(earlier), hasFailed: false }
      // One that comes late is older than what is shown.
      if (call === current.call) {
        current.last = answer
        keep(answer.figures)
      }
      return answer
    } catch {
      return { question, figures: earlier, hasFailed: true }
    }
  }
  const {
    result,
    isLoading: isAsking,
    run,
  } = usePromiseResult(ask, [question, isShown, ...details], {
    watchLoading: true,
    pollingInterval: isShown ? getTimeDurationMs({ seconds: refreshSeconds }) : undefined,
    revalidateOnReconnect: true,
  })
  const [whenScrolled] = useState(() => {
    let last = 0
    return debounce((firstRow: number, renew: () => boolean) => {
      if (firstRow !== last && renew()) last = firstRow
    }, scrollRestMs)
  })
  const isLate = useIsLate(isAsking === true, ANSWER_PATIENCE_MS)
  const { result: seen } = usePromiseResult(async () => readSeen(await marketSeen.getSeen()), [], {
    undefinedResultIfError: true,
  })
  const answer = result?.question === question ? result : undefined
  const figures = answer?.figures ?? (seen?.question === question ? seen.figures : undefined)
  return {
    figures,
    isLoading: !answer && !figures,
    // While nothing is there to be seen, its place says that it is late.
    hasFailed: answer?.hasFailed === true || (isLate && Boolean(figures)) || isInternetReachable === false,
    reload: run,
    /** Told at each look. Rows that scrolling brings into sight have figures of when they were there last. */
    noteFirstRow: (firstRow: number, { isRenewed = false } = {}) =>
      whenScrolled(firstRow, () => {
        // A second question would drop the answer to the first, which brings another look.
        if (isAsking) return false
        if (!isRenewed) run().catch(() => undefined)
        return true
      }),
  }
}
