/*
 * Gathers the toast functions in one object and, as a side effect of being imported, registers it
 * in appSingletons.
 */
import { appSingletons } from '@shared/singletons/appSingletons'
import { toastPresenter } from './showMessage'
import { showToast } from './showToast'
import { toastMessage, type ToastKind, type ToastOptions } from './toastMessage'

/**
 * The kind comes after the spread, so it wins over one in the options.
 */
const show = (kind: ToastKind) => (options: ToastOptions) => toastMessage({ ...options, kind })

/** Short notices above everything else. */
export const Toast = {
  success: show('success'),
  error: show('error'),
  message: show('message'),
  loading: show('loading'),
  show: showToast,
  makeRoom: toastPresenter.makeRoom,
}
appSingletons.$Toast = Toast
