const RealDate = Date;
const untilNoon = new Date().setUTCHours(12) - Date.now();

/** Tests begin at noon (UTC): no day ends meanwhile, unless they say so. */
class DateFromNoon extends RealDate {
  constructor(...given: []) {
    if (given.length > 0) super(...given);
    else super(DateFromNoon.now());
  }

  static override now = () => RealDate.now() + untilNoon;
}

globalThis.Date = DateFromNoon as DateConstructor;
