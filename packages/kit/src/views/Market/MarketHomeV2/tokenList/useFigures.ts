import { useRef, type DependencyList } from 'react'
import { useSettingsPersistAtom } from '@background/states/atoms'
import { useFocusedTab, useNetInfo, useTabNameContext } from '@components/index'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'

type Answer<Figures> = { question: string; figures?: Figures; hasFailed: boolean }

type FiguresRequest<Figures> = {
  /** Names what is asked for: figures of something else are dropped. */
  subject: string
  /** Changes of the request, beside its subject, for which the figures so far stay in sight. */
  details: DependencyList
  refreshSeconds: number
  load: (earlier: Figures | undefined) => Promise<Figures>
}

/** The market's figures, asked for again and again. They change in place, and outlive an answer that fails. */
export function useFigures<Figures>({ subject, details, refreshSeconds, load }: FiguresRequest<Figures>) {
  const [{ currencyInfo }] = useSettingsPersistAtom()
  const { isInternetReachable } = useNetInfo()
  const isShown = useFocusedTab() === useTabNameContext()
  // Amounts in one currency never stand under the sign of another.
  const question = `${currencyInfo.id} ${subject}`

  const newest = useRef<{ call: number; last?: Answer<Figures> }>({ call: 0 })

  const ask = async (): Promise<Answer<Figures>> => {
    const { current } = newest
    // What nobody sees is asked for once, and again when somebody does.
    if (!isShown && current.last?.question === question) return current.last
    const call = ++current.call
    const earlier = current.last?.question === question ? current.last.figures : undefined
    try {
      const answer = { question, figures: await load(earlier), hasFailed: false }
      // One that comes late is older than what is shown.
      if (call === current.call) current.last = answer
      return answer
    } catch {
      return { question, figures: earlier, hasFailed: true }
    }
  }
  const { result, run } = usePromiseResult(ask, [question, isShown, ...details], {
    pollingInterval: isShown ? getTimeDurationMs({ seconds: refreshSeconds }) : undefined,
    revalidateOnReconnect: true,
  })
  const answer = result?.question === question ? result : undefined
  return {
    figures: answer?.figures,
    isLoading: !answer,
    hasFailed: answer?.hasFailed === true || isInternetReachable === false,
    reload: run,
  }
}
