import type { Session } from './sessions'

/**
 * Knows the frames of the wallet's page by their names. A frame's page can change its name, so each is read once, before
 * the first page is there.
 */
export const createFrameNames = (findWallet: () => Session, ownId: Promise<string | undefined>) => {
  const names = new Map<string, string>()
  return async (frameId: string): Promise<string | undefined> => {
    // Once the wallet's page is being left it answers nothing, and its next page would wait for that for ever.
    if (frameId === (await ownId)) return undefined
    if (!names.has(frameId)) {
      const { frameTree } = await findWallet().send('Page.getFrameTree')
      for (const { frame } of frameTree.childFrames ?? []) {
        if (frame.name && !names.has(frame.id)) names.set(frame.id, frame.name)
      }
    }
    return names.get(frameId)
  }
}
