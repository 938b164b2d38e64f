import { backgroundApiProxy } from '@background/api/backgroundApiProxy'

/**
 * Carries out a send that `confirmSameTransfer` knows of from now on, and not only once it is signed: two that got stuck
 * together would find nothing of each other, and go on together.
 */
export async function announceSend<Result>(
  send: Parameters<typeof backgroundApiProxy.serviceJournal.startSend>[0],
  run: () => Promise<Result>,
): Promise<Result> {
  const { serviceJournal } = backgroundApiProxy
  await serviceJournal.startSend(send)
  try {
    return await run()
  } finally {
    await serviceJournal.endSend(send).catch(() => undefined)
  }
}
