/*
 * Creates the one presenter that showMessage fills and Toaster draws.
 */
import { createToastPresenter } from './createToastPresenter'

export const toastPresenter = createToastPresenter()

export const showMessage = toastPresenter.show
