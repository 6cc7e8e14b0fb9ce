/*
 * Types the adding, editing, listing and deleting of a user's plots.
 */
import type { Plot, PlotForm } from '../plot'

declare module '../operation' {
  // `add` and `edit` take the same PlotForm, so the compiler cannot tell when a form is sent to
  // the wrong one.
  interface Operations {
    'DELETE parcelinformation/parcelInformation/delete': { takes: { id: string } }
    'POST parcelinformation/parcelInformation/add': { takes: PlotForm }
    'POST parcelinformation/parcelInformation/edit': { takes: PlotForm }
    'GET parcelinformation/parcelInformation/list': { takes: { createBy: string } & PageAsked; answers: PageResult<Plot> }
  }
}
