import { useMemo } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { ClosePage } from '@components/index'
import { EDAppModalPageStatus } from '@shared/enums/dappModalPageStatus'

export type DappApproveAction = {
  /** Answers the site, and closes the page as one that was answered. */
  resolve: (answer?: { result?: unknown; close?: ClosePage }) => Promise<void>
  /** Refuses. Does nothing where the request has its answer. */
  reject: (error?: unknown) => Promise<void>
}

/** How a page answers its request. `id` is that of the request's `$sourceInfo`. */
export const useDappApproveAction = ({ id }: { id: number | undefined }): DappApproveAction =>
  useMemo(() => {
    const { servicePromise } = backgroundApiProxy
    return {
      resolve: async ({ result, close } = {}) => {
        if (id !== undefined) await servicePromise.resolveCallback({ id, data: result })
        close?.({ flag: EDAppModalPageStatus.Confirmed })
      },
      reject: async (error) => {
        if (id !== undefined) await servicePromise.rejectCallback({ id, error })
      },
    }
  }, [id])
