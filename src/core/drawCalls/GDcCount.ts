/** What the optimiser did in a frame. */
export class GDcCount {
  /** How many layers the draw lists had. */
  runs = 0;
  /** Nodes left out. */
  cuts = 0;
  /** Draw calls that the lists cost before they were ordered. */
  dcBeforeBreak = 0;
  /** Nodes left out because they lie outside the run's area. */
  cutRunCut = 0;
  /** Nodes left out because they draw nothing themselves. */
  cutDisNo = 0;
  /** Nodes left out, with all below them, because they are wholly transparent. */
  cutDisAlpha = 0;
  /** Nodes left out, with all below them, because a cover hides them. */
  cutCnfCut = 0;

  clear(): void {
    Object.assign(this, NOTHING);
  }
}

const NOTHING = { ...new GDcCount() };
