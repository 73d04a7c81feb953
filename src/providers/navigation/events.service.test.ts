import { EventsService } from './events.service';

describe('EventsService', () => {
  let events: EventsService;
  beforeEach(() => {
    events = new EventsService();
    vi.spyOn(console, 'log').mockImplementation(() => undefined);
  });
  afterEach(() => vi.restoreAllMocks());

  it('delivers at once, in the order of subscription, and keeps nothing', () => {
    const heard: string[] = [];
    events.publish('list', 'early');
    events.subscribe<string>('list', (value) => heard.push(`first ${value}`));
    events.subscribe<string>('list', (value) => heard.push(`second ${value}`));
    events.publish('list', 'a');
    expect(heard).toEqual(['first a', 'second a']);
    expect(console.log).toHaveBeenCalledWith('publish', 'list', 'no subject');
  });

  it('ends the delivery where a handler destroys the channel', () => {
    const heard: string[] = [];
    const first = events.subscribe('answer', () => {
      heard.push('first');
      events.destroy('answer');
    });
    events.subscribe('answer', () => heard.push('second'));
    events.publish('answer');
    events.publish('answer');
    expect(heard).toEqual(['first']);
    expect(first.closed).toBe(true);
  });
});
