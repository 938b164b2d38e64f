import { createSignal } from '../portal/createSignal'
import { announce } from '../system/announce'

/** What comes in this time is told together. */
const gatherMs = 500
/** Each new offer takes its warnings away for a moment. */
const newsAfterMs = 10_000

/** What warns in one page or dialog. It is told when it comes, and read with the buttons that go on in spite of it. */
export function createWarnings() {
  /** Of their elements, as the buttons take them. */
  const ids = createSignal('')
  const standing = new Map<string, { told?: string }>()
  const goneAt = new Map<string, number>()
  let buttonCount = 0
  let timer: ReturnType<typeof setTimeout> | undefined

  const findNews = ([id, warning]: [string, { told?: string }]): string[] => {
    const element = document.getElementById(id)
    // What lies beneath a dialog or the lock isn't read, and the browser tells of alerts by itself.
    if (!element || element.closest('[inert],[role="alert"]')) return []
    const text = element.innerText.replaceAll(/\s+/g, ' ')
    // Another figure alone is no news: it may change every few seconds.
    const words = text.replaceAll(/\d[\d.,]*/g, '')
    const isNews =
      words !== warning.told && performance.now() - (goneAt.get(words) ?? -Infinity) > newsAfterMs
    warning.told = words
    return isNews ? [text] : []
  }
  const tell = () => {
    timer = undefined
    // Where nothing is agreed to, they are notes among others.
    const news = buttonCount > 0 ? [...standing].flatMap(findNews) : []
    if (news.length > 0) announce(news.join(' '))
  }
  const tellSoon = () => {
    timer ??= setTimeout(tell, gatherMs)
  }
  const list = () => ids.set([...standing.keys()].join(' '))

  return {
    ids,
    tellSoon,
    add: (id: string) => {
      standing.set(id, {})
      list()
      return () => {
        const { told } = standing.get(id) ?? {}
        if (told !== undefined) goneAt.set(told, performance.now())
        standing.delete(id)
        list()
      }
    },
    addButton: () => {
      buttonCount += 1
      tellSoon()
      return () => {
        buttonCount -= 1
      }
    },
  }
}
