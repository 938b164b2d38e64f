/*
 * Puts a question to the member through an atom and waits for the answer on a promise registered
 * with servicePromise. The id from that registration ties the two together: it is stored in the
 * dialog's entry, and a close or cancel with an older id leaves a newer entry alone.
 */
import { VudadLoginDialogCancelError } from '@shared/errors'
import { vudadLoginDialogAtom } from '@background/states/atoms'
import type { VudadLoginDialogs } from '@background/states/atoms'
import type { ServicePromise } from '../promise/ServicePromise'

export type LoginDialogType = keyof VudadLoginDialogs
type Asked = { dialogType: LoginDialogType; promiseId: number }

/** Questions to the member. Screens watch the atom, and show each until it has its answer. */
export function createLoginDialogs({ servicePromise }: { servicePromise: ServicePromise }) {
  /** A dialog that closes late leaves its follower open. */
  const close = async ({ dialogType, promiseId }: Asked): Promise<void> => {
    await vudadLoginDialogAtom.set((dialogs) =>
      dialogs[dialogType]?.promiseId === promiseId ? { ...dialogs, [dialogType]: undefined } : dialogs,
    )
  }

  const cancel = async (asked: Asked): Promise<void> => {
    await close(asked)
    servicePromise.rejectCallback({ id: asked.promiseId, error: new VudadLoginDialogCancelError() })
  }

  return {
    close,
    cancel,

    async ask<Type extends LoginDialogType, Answer>(
      dialogType: Type,
      details: Omit<NonNullable<VudadLoginDialogs[Type]>, 'promiseId'>,
    ): Promise<Answer> {
      const earlier = (await vudadLoginDialogAtom.get())[dialogType]
      // Whoever asked before would wait forever.
      if (earlier) await cancel({ dialogType, promiseId: earlier.promiseId })
      // The promise's executor runs at once, so the 0 is replaced before show reads the id.
      let promiseId = 0
      const answer = new Promise<Answer>((resolve, reject) => {
        promiseId = servicePromise.createCallback({ resolve, reject })
      })
      const show = vudadLoginDialogAtom.set((dialogs) => ({
        ...dialogs,
        [dialogType]: { ...details, promiseId },
      }))
      // Waiting for both together means that a cancel during the write is already heard, and that
      // a failed write ends the question too. The entry is cleared either way.
      try {
        return (await Promise.all([answer, show]))[0]
      } finally {
        await close({ dialogType, promiseId })
      }
    },
  }
}
