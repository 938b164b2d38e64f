import type { Frame } from 'playwright-core'

/** Has a site ask the wallet. The answer can be read once the wallet's page is gone: until then the site stands still. */
export const askFromSite = async (site: Frame, method: string, params?: unknown) => {
  await site.evaluate(
    ([name, given]) => {
      const answer = window.ethereum?.request({ method: name, params: given })
      Object.assign(window, { answer: answer?.catch(({ code }: { code: number }) => code) })
    },
    [method, params] as const,
  )
  return { readAnswer: () => site.evaluate<unknown>('answer') }
}
