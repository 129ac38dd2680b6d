/** What a program can see of how its class fields are made: `olderSyntax.test.ts` asks in the tests and in a build. */
class Parent {
  static get title(): string {
    return 'parent';
  }
  missing?: string;
  own = 1;
  constructor(readonly given = 2) {}
}

function titleOverGetter(): string {
  try {
    class Heir extends Parent {
      static override title = 'heir';
    }
    return Heir.title;
  } catch (error) {
    return (error as Error).name;
  }
}

export const fields = { titleOverGetter: titleOverGetter(), ofObject: Object.entries(new Parent()) };
