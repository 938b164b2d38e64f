import type { WebView } from '../ports/webView'

/** Sites that stand still lose what is posted to them, such as the id of what was just paid: it waits until they go on. */
export function createPostbox({ run }: Pick<WebView, 'run'>): Pick<WebView, 'run'> & {
  post: (send: () => void) => void
} {
  let held: (() => void)[] | undefined
  let turn = 0
  return {
    post: (send) => {
      if (held) held.push(send)
      else send()
    },
    run: async (command, argument) => {
      if (command !== 'standStill' && command !== 'goOn') return run(command, argument)
      const ownTurn = ++turn
      if (command === 'standStill') held ??= []
      try {
        return await run(command, argument)
      } finally {
        if (command === 'goOn' && turn === ownTurn) {
          const waiting = held ?? []
          held = undefined
          for (const send of waiting) send()
        }
      }
    },
  }
}
